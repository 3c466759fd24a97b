// What a new password must be like.

export const SHORTEST_PASSWORD_LENGTH = 8;
export const NEW_PASSWORD_LABEL = `新密码（至少 ${SHORTEST_PASSWORD_LENGTH} 位）`;
export const WEAK_PASSWORD_TEXT = `密码太简单：至少 ${SHORTEST_PASSWORD_LENGTH} 位，最好混合字母和数字`;

/** Why a password is not valid. */
export const wrongPasswordText = (text: string): string =>
  text.length < SHORTEST_PASSWORD_LENGTH
    ? `密码至少 ${SHORTEST_PASSWORD_LENGTH} 位`
    : '密码太长，换个短一点的';

/** The server stores passwords of at most 72 bytes. */
export const isValidPassword = (text: string): boolean =>
  text.length >= SHORTEST_PASSWORD_LENGTH && new TextEncoder().encode(text).length <= 72;

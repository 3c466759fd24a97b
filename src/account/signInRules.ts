// What may be typed into the sign-in sheet, and how soon a code may be sent again. The background page
// applies the same rules.

/** Where a provider's sign-in page returns to. The host hands the answer to the page. */
export const AUTH_CALLBACK_URL = 'tessaline://auth/callback';

export const LONGEST_EMAIL = 254;
export const isValidEmail = (text: string): boolean =>
  text.length <= LONGEST_EMAIL && /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);

/** The texts name it, too. */
export const SHORTEST_PASSWORD = 8;
export const NEW_PASSWORD_LABEL = '新密码（至少 8 位）';
export const WEAK_PASSWORD_TEXT = '密码太简单：至少 8 位，最好混合字母和数字';

/** Why a password is not valid. */
export const wrongPasswordText = (text: string): string =>
  text.length < SHORTEST_PASSWORD ? '密码至少 8 位' : '密码太长，换个短一点的';

/** The server stores passwords of at most 72 bytes. */
export const isValidPassword = (text: string): boolean =>
  text.length >= SHORTEST_PASSWORD && new TextEncoder().encode(text).length <= 72;

export const isOtpCode = (text: string): boolean => /^\d{6}$/.test(text);

/** Seconds before another code may be asked for. The service has such a limit of its own. */
export const CODE_WAIT_SEC = 60;

const OTP_PURPOSES = ['signup', 'recovery', 'login'] as const;
export type OtpPurpose = (typeof OTP_PURPOSES)[number];

export const isOtpPurpose = (value: unknown): value is OtpPurpose =>
  OTP_PURPOSES.includes(value as OtpPurpose);

export const OAUTH_LABELS = { google: 'Google', azure: 'Microsoft', apple: 'Apple' } as const;
export type OAuthProvider = keyof typeof OAUTH_LABELS;
const OAUTH_PROVIDERS = Object.keys(OAUTH_LABELS) as readonly OAuthProvider[];

export const isOAuthProvider = (value: unknown): value is OAuthProvider =>
  OAUTH_PROVIDERS.includes(value as OAuthProvider);

export const NO_ACCOUNT_TEXT = '这个邮箱还没有账号，请点「注册」先设置密码';

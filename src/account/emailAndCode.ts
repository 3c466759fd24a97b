export const LONGEST_EMAIL = 254;
export const isValidEmail = (text: string): boolean =>
  text.length <= LONGEST_EMAIL && /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);

/** Of a mailed code. The texts name this number. */
export const CODE_DIGITS = 6;
export const isOtpCode = (text: string): boolean =>
  text.length === CODE_DIGITS && /^\d+$/.test(text);

const OTP_PURPOSES = ['signup', 'recovery', 'login'] as const;
export type OtpPurpose = (typeof OTP_PURPOSES)[number];

export const isOtpPurpose = (value: unknown): value is OtpPurpose =>
  OTP_PURPOSES.includes(value as OtpPurpose);

export const NO_ACCOUNT_TEXT = '这个邮箱还没有账号，请点「注册」先设置密码';

/** How addresses are compared: blanks around them and capitals don't count. */
export const plainEmail = (email: string): string => email.trim().toLowerCase();
export const sameEmail = (one: string, other: string): boolean =>
  plainEmail(one) === plainEmail(other);

/** Who deletes an account has to type its address. */
export const OTHER_EMAIL_TEXT = '邮箱不对：请输入当前登录的邮箱来确认';

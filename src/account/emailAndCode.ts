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

/** How addresses are compared: blanks around them and capitals don't count. */
export const plainEmail = (email: string): string => email.trim().toLowerCase();
export const sameEmail = (one: string, other: string): boolean =>
  plainEmail(one) === plainEmail(other);

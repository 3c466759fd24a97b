/** How addresses are compared: blanks around them and capitals don't count. */
export const plainEmail = (email: string): string => email.trim().toLowerCase();
export const sameEmail = (one: string, other: string): boolean =>
  plainEmail(one) === plainEmail(other);

/** Who deletes an account has to type its address. */
export const OTHER_EMAIL_TEXT = '邮箱不对：请输入当前登录的邮箱来确认';

// What users read when something about their account fails.
import { WEAK_PASSWORD_TEXT } from './password';
import { OAUTH_LABELS, type OAuthProvider } from './signInProviders';

/** The sign-in service refused. Status 0: the service could not be reached. */
export class GoTrueError extends Error {
  /**
   * Without this the inherited name stays 'Error', and String(error) would begin with that.
   */
  override name = 'GoTrueError';
  constructor(
    message: string,
    readonly status: number,
    readonly code?: string,
  ) {
    super(message);
  }
}

export const WRONG_EMAIL = '请填写正确的邮箱';
export const PASSWORD_MISSING = '请填写密码';
export const NO_ACCOUNT_TEXT = '这个邮箱还没有账号，请点「注册」先设置密码';

/** Who deletes an account has to type its address. */
export const OTHER_EMAIL_TEXT = '邮箱不对：请输入当前登录的邮箱来确认';

/** Of a sign-in at a provider's page. */
export const NO_SIGN_IN_PAGE = '暂时打不开登录窗口，请改用邮箱验证码登录';
export const SIGN_IN_FAILED = '登录没完成，请重试';
export const SIGN_IN_TOO_LATE = '等太久了，这次登录没完成，请重试';

/**
 * Keyed by the service's error code. Partial makes a lookup possibly undefined, so a code without
 * an entry has to be handled.
 */
const TEXT_BY_CODE: Partial<Record<string, string>> = {
  invalid_credentials: '邮箱或密码不对',
  email_not_confirmed: '这个邮箱还没完成验证：请先输入注册邮件里的验证码',
  user_already_exists: '这个邮箱已经注册过，请直接登录，或用「忘记密码」重设',
  email_exists: '这个邮箱已经注册过，请直接登录，或用「忘记密码」重设',
  weak_password: WEAK_PASSWORD_TEXT,
  same_password: '新密码不能和原来的一样',
  otp_expired: '验证码不对或已过期，请重新获取',
  otp_disabled: NO_ACCOUNT_TEXT,
  email_address_invalid: '这个邮箱地址用不了，请换一个',
  over_email_send_rate_limit: '这会儿发信太多，验证码暂时发不出去，请过一阵再试',
  over_request_rate_limit: '操作太频繁，请稍等一会儿再试',
  signup_disabled: '暂时不开放注册',
  session_not_found: '登录已失效，请重新登录',
};

const UNKNOWN = '出错了，请稍后再试';
export const SIGN_IN_EXPIRED = '登录窗口已过期，请重新登录';

/**
 * Goes from the most specific to the least: no connection, then the error code, then the status,
 * then the service's own message. A 429 with over_email_send_rate_limit thus gets the text about
 * mail, and a 429 without a known code the general one.
 */
export function accountErrorText(error: unknown): string {
  if (!(error instanceof GoTrueError)) return UNKNOWN;
  const { status, code = '', message } = error;
  if (status === 0) return '连不上账号服务，请检查网络后再试';
  // A plain lookup would also find inherited members: the code 'constructor' would give a function
  // instead of a text.
  const known = Object.hasOwn(TEXT_BY_CODE, code) ? TEXT_BY_CODE[code] : undefined;
  if (known) return known;
  if (status === 408) return '账号服务响应超时，请稍后再试';
  if (status === 429) return '操作太频繁，请稍等一会儿再试';
  if (status >= 500) return '账号服务暂时不可用，请稍后再试';
  // An empty message counts as none here, which ?? would let through.
  return message || UNKNOWN;
}

/**
 * Adds what is particular to sign-in at a provider; the rest is left to accountErrorText.
 */
export function oauthErrorText(error: unknown, provider: OAuthProvider): string {
  const label = OAUTH_LABELS[provider];
  // These failures don't concern the provider, so its label would mislead. This has to come before
  // the switch, which reads a code that just GoTrueError has.
  if (!(error instanceof GoTrueError) || error.status === 0 || error.status >= 500) {
    return accountErrorText(error);
  }
  switch (error.code) {
    case 'cancelled':
    case 'access_denied':
      return '已取消登录';
    case 'page_failed':
      return `${label} 登录页打不开，可以改用下面的邮箱验证码登录（不用密码）`;
    case 'flow_state_expired':
    case 'flow_state_not_found':
      return SIGN_IN_EXPIRED;
    case 'flow_in_progress':
      return '已经开着一个登录窗口，先在那里登完或关掉它，再试';
    case 'provider_email_needs_verification':
      return `这个 ${label} 账号的邮箱还没验证过，请改用邮箱验证码登录`;
    case 'signup_disabled':
      // Without this case the default would ask for another try, though sign-up is closed.
      return accountErrorText(error);
    default:
      // No code is matched here, so the message decides, in capitals or not: 'No User Email'
      // counts as an account without an address.
      return /user email/i.test(error.message)
        ? `这个 ${label} 账号没有绑定邮箱，没法用来登录，请改用邮箱验证码登录`
        : `${label} 登录没有成功，请再试一次，或改用邮箱验证码登录`;
  }
}

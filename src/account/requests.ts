import { fromAnyone, fromHost, fromOwnInterface, fromPages, gives } from '../background/request';
import { isFlag, isOneOf, isText, isTextWithin, optional } from '../outsideData/checks';
import type { AccountResult, AccountView, MarketingResult, SyncStatusView } from './accountReplies';
import { isOtpCode, isOtpPurpose, isValidEmail, LONGEST_EMAIL } from './emailAndCode';
import { isValidPassword } from './password';
import { isOAuthProvider } from './signInProviders';

const isEmail = (value: unknown): value is string => isText(value) && isValidEmail(value);
const isTypedEmail = (value: unknown): value is string => isTextWithin(value, 0, LONGEST_EMAIL);
const isPassword = (value: unknown): value is string => isTextWithin(value, 1, 256);
const isNewPassword = (value: unknown): value is string => isText(value) && isValidPassword(value);
const isCode = (value: unknown): value is string => isText(value) && isOtpCode(value);
const isOAuthState = (value: unknown): value is string => isTextWithin(value, 1, 128);
const isOAuthCode = (value: unknown): value is string => isTextWithin(value, 1, 4096);

const result = gives<AccountResult>();

/** What the pages ask about the account. */
export const accountRequests = {
  /** Others than pages learn the state alone. */
  status: fromAnyone(
    'ACCOUNT_STATUS',
    {},
    gives((reply: AccountView | Pick<AccountView, 'state'>) => ('email' in reply ? reply : null)),
  ),
  /** Asks the server again whether the account still holds: `unverified` when out of reach. */
  recheck: fromOwnInterface('ACCOUNT_RECHECK', {}, gives<Pick<AccountView, 'state'>>()),

  signIn: fromPages('ACCOUNT_SIGN_IN', { email: isEmail, password: isPassword }, result),
  signUp: fromPages('ACCOUNT_SIGN_UP', { email: isEmail, password: isNewPassword }, result),
  sendCode: fromPages('ACCOUNT_OTP', { email: isEmail }, result),
  resendCode: fromPages('ACCOUNT_RESEND', { email: isEmail, purpose: isOtpPurpose }, result),
  verifyCode: fromPages(
    'ACCOUNT_VERIFY',
    { email: isEmail, token: isCode, purpose: isOtpPurpose },
    result,
  ),
  recover: fromPages('ACCOUNT_RECOVER', { email: isEmail }, result),
  setPassword: fromPages('ACCOUNT_SET_PASSWORD', { password: isNewPassword }, result),
  signOut: fromPages('ACCOUNT_SIGN_OUT', { wipe: optional(isFlag) }, result),
  delete: fromPages('ACCOUNT_DELETE', { email: isTypedEmail }, result),

  /** Answers the provider's page, and the state that its return will name. */
  startOAuth: fromPages(
    'ACCOUNT_OAUTH_START',
    { provider: isOAuthProvider },
    gives<{ readonly url: string; readonly state: string }>(),
  ),
  finishOAuth: fromPages(
    'ACCOUNT_OAUTH_FINISH',
    { state: isOAuthState, code: isOAuthCode },
    result,
  ),
  cancelOAuth: fromPages('ACCOUNT_OAUTH_CANCEL', { state: isOAuthState }),

  marketing: fromPages('ACCOUNT_MARKETING', {}, gives<MarketingResult>()),
  setMarketing: fromPages('ACCOUNT_MARKETING_SET', { on: isFlag }, gives<MarketingResult>()),
};

/** What the host asks. */
export const hostRequests = {
  accessToken: fromHost('TRANSCRIBE_TOKEN', {}, gives<{ readonly token: string }>()),
  /** Has the reader hear of the account's plan. */
  applyPolicy: fromHost('READER_POLICY'),
};

const CHOICES = ['merge', 'paused'] as const;
const isChoice = (value: unknown): value is (typeof CHOICES)[number] => isOneOf(CHOICES, value);

/** What pages ask about the account's sync. Each answers how the sync is doing then. */
export const syncRequests = {
  status: fromPages('SYNC_STATUS', {}, gives<SyncStatusView>()),
  now: fromPages('SYNC_NOW', {}, gives<SyncStatusView>()),
  /** Answers the question of the first sync. */
  decide: fromPages('SYNC_DECIDE', { choice: isChoice }, gives<SyncStatusView>()),
  setLines: fromPages('SYNC_LINES', { on: isFlag }, gives<SyncStatusView>()),
};

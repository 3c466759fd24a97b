/*
 * Builds the table of account requests, checking the fields of a message before the account
 * service sees them. A malformed field is answered with BAD_REQUEST and no service call is made.
 * Requests are grouped by `forHost`, `forOwnInterface` and `forPages`, with the status request
 * standing outside these groups. Results that may open a session go through `afterSignIn`, and
 * leaving or deleting goes through the flows that the caller passes in.
 */
import type { AccountResult } from '../../../src/account/accountReplies';
import {
  isOAuthProvider,
  isOtpCode,
  isOtpPurpose,
  isValidEmail,
  isValidPassword,
} from '../../../src/account/signInRules';
import { isForeignUi, uiLang } from '../../../src/i18n';
import { isTextWithin } from '../../../src/outsideData/checks';
import {
  BAD_REQUEST,
  forHost,
  forOwnInterface,
  forPages,
  isExtensionPage,
  type RequestRecord,
  type RequestTable,
} from '../routeMessages';
import type { AccountService } from './accountService';

/**
 * The type guards let the handlers pass unknown fields on as strings without a cast.
 */
const isEmail = (value: unknown): value is string =>
  typeof value === 'string' && isValidEmail(value);
const isNewPassword = (value: unknown): value is string =>
  typeof value === 'string' && isValidPassword(value);
const isCode = (value: unknown): value is string => typeof value === 'string' && isOtpCode(value);
const isState = (value: unknown): value is string => isTextWithin(value, 1, 128);

/**
 * The caller supplies these because they involve more than the account service.
 */
export interface AccountFlows {
  /** Opens the data of whoever has just signed in. */
  afterSignIn(result: Promise<AccountResult>): Promise<AccountResult>;
  signOut(options: { readonly wipe: boolean }): Promise<AccountResult>;
  deleteAccount(email: string): Promise<AccountResult>;
}

export function accountRequests(
  account: AccountService,
  { afterSignIn, signOut, deleteAccount }: AccountFlows,
): RequestTable {
  async function startOAuth({ provider }: RequestRecord) {
    // Refused before the try, so a bad provider neither reaches the service nor gets logged.
    if (!isOAuthProvider(provider)) return BAD_REQUEST;
    try {
      // The await keeps a later rejection inside this try. The trailing slash is cut from the
      // extension's base address before it is passed as the initiator.
      return await account.startOAuth(provider, browser.runtime.getURL('').replace(/\/$/, ''));
    } catch (error) {
      console.warn('[Tessaline] 打不开第三方登录：', error);
      return { error: '暂时打不开登录窗口，请改用邮箱验证码登录' };
    }
  }

  return {
    async ACCOUNT_STATUS(_request, sender) {
      const view = await account.view();
      // Senders that aren't extension pages get the state without the address.
      return isExtensionPage(sender) ? view : { state: view.state };
    },
    ...forHost({
      async TRANSCRIBE_TOKEN() {
        // A failure to get a token and having none look the same to the host: both are answered as
        // signed-out.
        const token = await account.accessToken().catch(() => null);
        return token ? { token } : { error: 'signed-out' };
      },
    }),
    ...forOwnInterface({ ACCOUNT_RECHECK: account.recheck }),
    ...forPages({
      // The password is held only to the bounds 1 and 256, not to the rules for new ones, so an
      // existing password that breaks those rules can still be tried.
      ACCOUNT_SIGN_IN: ({ email, password }) =>
        isEmail(email) && isTextWithin(password, 1, 256)
          ? afterSignIn(account.signIn(email, password))
          : BAD_REQUEST,
      ACCOUNT_OAUTH_START: startOAuth,
      ACCOUNT_OAUTH_FINISH: ({ state, code }) =>
        isState(state) && isTextWithin(code, 1, 4096)
          ? afterSignIn(account.finishOAuth(state, code))
          : BAD_REQUEST,
      // The state is checked first, and the answer waits until the pending sign-in has been
      // removed.
      async ACCOUNT_OAUTH_CANCEL({ state }) {
        if (!isState(state)) return BAD_REQUEST;
        await account.cancelOAuth(state);
        return { ok: true };
      },
      // The language goes along only for a foreign interface.
      ACCOUNT_SIGN_UP: ({ email, password }) =>
        isEmail(email) && isNewPassword(password)
          ? afterSignIn(account.signUp(email, password, isForeignUi() ? uiLang() : undefined))
          : BAD_REQUEST,
      ACCOUNT_RECOVER: ({ email }) =>
        isEmail(email) ? account.requestRecovery(email) : BAD_REQUEST,
      ACCOUNT_OTP: ({ email }) => (isEmail(email) ? account.requestOtp(email) : BAD_REQUEST),
      ACCOUNT_RESEND: ({ email, purpose }) =>
        isEmail(email) && isOtpPurpose(purpose) ? account.resend(email, purpose) : BAD_REQUEST,
      ACCOUNT_VERIFY: ({ email, token, purpose }) =>
        isEmail(email) && isCode(token) && isOtpPurpose(purpose)
          ? afterSignIn(account.verify(email, token, purpose))
          : BAD_REQUEST,
      ACCOUNT_SET_PASSWORD: ({ password }) =>
        isNewPassword(password) ? account.setPassword(password) : BAD_REQUEST,
      ACCOUNT_MARKETING: account.marketing,
      ACCOUNT_MARKETING_SET: ({ on }) =>
        typeof on === 'boolean' ? account.setMarketing(on) : BAD_REQUEST,
      // Leaving `wipe` out means false. Any other value that isn't a boolean, such as the text
      // "true", is refused rather than read as a wish to wipe.
      ACCOUNT_SIGN_OUT: ({ wipe }) =>
        wipe === undefined || typeof wipe === 'boolean'
          ? signOut({ wipe: wipe === true })
          : BAD_REQUEST,
      // This is text typed as a confirmation, so it isn't held to the form of an address; even
      // empty text is passed on.
      ACCOUNT_DELETE: ({ email }) =>
        isTextWithin(email, 0, 254) ? deleteAccount(email) : BAD_REQUEST,
    }),
  };
}

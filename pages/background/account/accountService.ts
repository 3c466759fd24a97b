/*
 * Carries out the account operations: signing in and up, mailed codes, passwords, marketing mail,
 * deletion and signing out. The auth client makes the calls, and the session keeper holds the
 * record and hands out tokens. New sessions are passed to `enter`, and operations that need a
 * token ask `accessToken` for it first. Most operations run inside `answer`, which turns a failure
 * into a message and adds the account's view as it stands afterwards; the marketing calls do the
 * same without a view.
 */
import {
  accountErrorText,
  GoTrueError,
  OTHER_EMAIL_TEXT,
  oauthErrorText,
  SIGN_IN_EXPIRED,
} from '../../../src/account/accountErrors';
import type { AccountResult, MarketingResult } from '../../../src/account/accountReplies';
import { AUTH_CALLBACK_URL } from '../../../src/account/authReturn';
import { type OtpPurpose, sameEmail } from '../../../src/account/emailAndCode';
import type { HostedBackend } from '../../../src/account/secondServer';
import type { OAuthProvider } from '../../../src/account/signInProviders';
import { CODE_WAIT_SEC } from '../../../src/account/signInTimeLimits';
import { withTimeout } from '../../../src/state/withTimeout';
import type { AccountDeletion } from './accountDeletion';
import { createAuthClient } from './authClient';
import { beginOAuth, createOAuthPendingStore, type OAuthPendingStore } from './oauth';
import { waitSecondsOf } from './refusedSession';
import { createSessionKeeper, type SessionAccess, type SessionDeps } from './sessionKeeper';

/**
 * The view is left out because `answer` reads it only after the operation, and any failure, has
 * been dealt with.
 */
type Outcome = Omit<AccountResult, 'view'>;

export interface AccountService extends SessionAccess {
  signIn(email: string, password: string): Promise<AccountResult>;
  startOAuth(
    provider: OAuthProvider,
    initiator: string,
  ): Promise<{ readonly url: string; readonly state: string }>;
  finishOAuth(state: string, code: string): Promise<AccountResult>;
  cancelOAuth(state: string): Promise<void>;
  signUp(email: string, password: string, uiLang?: string): Promise<AccountResult>;
  requestRecovery(email: string): Promise<AccountResult>;
  requestOtp(email: string): Promise<AccountResult>;
  resend(email: string, purpose: OtpPurpose): Promise<AccountResult>;
  verify(email: string, code: string, purpose: OtpPurpose): Promise<AccountResult>;
  setPassword(password: string): Promise<AccountResult>;
  marketing(): Promise<MarketingResult>;
  setMarketing(on: boolean): Promise<MarketingResult>;
  /** `email` is what the user typed to confirm. */
  deleteAccount(email: string): Promise<AccountResult>;
  /** Stays signed in when `closeData` fails: the account's data would still be open. */
  signOut(closeData?: () => Promise<void>): Promise<AccountResult>;
}

/**
 * `refresh` is not for the caller to give: it comes from the auth client made for the same
 * backend.
 */
export interface AccountDeps extends Omit<SessionDeps, 'refresh'> {
  readonly backend: HostedBackend;
  readonly oauthStore?: OAuthPendingStore;
  readonly deletion?: Pick<AccountDeletion, 'begin' | 'settle'>;
}

/** Signing out does not wait for a service that is out of reach. */
const SIGN_OUT_LIMIT_MS = 3000;

/**
 * Tells the interface which step to show after a code was requested for each purpose.
 */
const NEXT_STEP = {
  signup: 'verify-signup',
  recovery: 'verify-recovery',
  login: 'verify-login',
} as const;
/**
 * What the service calls each kind of code when it is verified; a login code goes by the type
 * `email`.
 */
const CODE_TYPE = { signup: 'signup', recovery: 'recovery', login: 'email' } as const;

export function createAccountService(deps: AccountDeps): AccountService {
  const { backend, now, deletion, oauthStore = createOAuthPendingStore() } = deps;
  const client = createAuthClient(backend, now);
  // The names taken out here can change or read the raw record. Keeping them out of `access` keeps
  // them off the service returned below.
  const { read, enter, store, takeOut, followRevocation, ...access } = createSessionKeeper({
    ...deps,
    refresh: client.refresh,
  });
  const { view, accessToken } = access;

  /** Account operations never fail: they say what went wrong. */
  async function answer(
    run: () => Promise<Outcome>,
    textOf: (error: unknown) => string = accountErrorText,
  ): Promise<AccountResult> {
    let outcome: Outcome;
    try {
      // Called inside the try, so an error thrown before the first await is caught as well.
      outcome = await run();
    } catch (error) {
      // Refusals by the service are expected and only shown; anything else is logged too.
      if (!(error instanceof GoTrueError)) console.error('[Tessaline] 账号操作出错：', error);
      // Must finish before the view is read, so that a session found to be revoked already shows
      // as expired in this answer.
      await followRevocation(error);
      outcome = { ok: false, message: textOf(error) };
    }
    return { ...outcome, view: await view() };
  }

  // Runs `send` and words the result. Undefined from `send` means that a code is on its way: for
  // `login` the answer has next `verify-login` and the usual wait. An outcome from `send` is
  // returned as it is, for a sign-up that needs no code.
  async function sendCode(
    purpose: OtpPurpose,
    message: string,
    send: () => Promise<Outcome | undefined>,
  ): Promise<Outcome> {
    const next = NEXT_STEP[purpose];
    try {
      return (await send()) ?? { ok: true, message, next, wait: CODE_WAIT_SEC };
    } catch (error) {
      const wait = waitSecondsOf(error);
      // Asking too soon still counts as success, since the earlier code can be entered. With 42
      // seconds left, the user moves on to the code step and may resend after 42. A wait of 0 is
      // also taken here.
      if (wait !== undefined) {
        const text = `验证码刚发过，${wait} 秒后才能重发；上一封里的验证码照样能用`;
        return { ok: true, message: text, next, wait };
      }
      // A lost connection has status 0, so it doesn't land here but is rethrown for `answer` to
      // word.
      if (error instanceof GoTrueError && error.status >= 500) {
        return { ok: false, message: '验证码邮件没发出去，请稍后再试' };
      }
      throw error;
    }
  }

  // Has its own catch because a MarketingResult carries no view. `run` is awaited inside the try
  // for the same reason: its failure must become a message.
  async function withMarketing(run: (token: string) => Promise<boolean>): Promise<MarketingResult> {
    try {
      const token = await accessToken();
      return token ? { ok: true, on: await run(token) } : { ok: false, message: '请先登录' };
    } catch (error) {
      await followRevocation(error);
      return { ok: false, message: accountErrorText(error) };
    }
  }

  // `satisfies` makes the compiler ask for a sender if a purpose is added.
  const codeSenders = {
    signup: client.resendSignUpCode,
    recovery: client.sendRecoveryCode,
    login: client.sendSignInCode,
  } as const satisfies Record<OtpPurpose, (email: string) => Promise<void>>;

  const requestCode = (purpose: OtpPurpose, email: string, message: string) =>
    answer(() =>
      sendCode(purpose, message, async () => {
        // The undefined below tells `sendCode` that a code was mailed and still has to be entered.
        await codeSenders[purpose](email);
        return undefined;
      }),
    );

  return {
    ...access,

    signIn: (email, password) =>
      answer(async () => {
        // The typed address goes along with the session; signing in through a provider has none to
        // give.
        await enter(await client.signIn(email, password), email);
        return { ok: true, message: '已登录' };
      }),

    startOAuth: (provider, initiator) =>
      beginOAuth(
        backend,
        oauthStore,
        { provider, redirectUrl: AUTH_CALLBACK_URL, initiator },
        now(),
      ),

    async finishOAuth(state, code) {
      // Declared outside the operation so that the error text can name the provider. It stays
      // undefined if the failure comes before the pending sign-in is found.
      let provider: OAuthProvider | undefined;
      return answer(
        async () => {
          // The pending sign-in holds the verifier, without which the code can't be exchanged. If
          // there is none for this state, the sign-in counts as expired.
          const pending = await oauthStore.take(state, now());
          if (!pending) return { ok: false, message: SIGN_IN_EXPIRED };
          // Set before the exchange, so that a failed exchange is worded for this provider.
          provider = pending.provider;
          await enter(await client.exchangeCode(code, pending.verifier));
          return { ok: true, message: '已登录' };
        },
        (error) => (provider ? oauthErrorText(error, provider) : accountErrorText(error)),
      );
    },

    cancelOAuth: (state) => oauthStore.remove(state),

    signUp: (email, password, uiLang) =>
      answer(() =>
        sendCode('signup', `验证码已发到 ${email}，请查收后输入`, async () => {
          const session = await client.signUp(email, password, uiLang);
          // No session means that the address must be confirmed by code first; with one, the user
          // is signed in at once.
          if (!session) return undefined;
          await enter(session, email);
          return { ok: true, message: '注册成功，已登录' };
        }),
      ),

    // The text says "if registered", so it doesn't reveal whether the address has an account.
    requestRecovery: (email) =>
      requestCode('recovery', email, `如果 ${email} 注册过，验证码已发出，请查收后输入`),
    requestOtp: (email) => requestCode('login', email, `验证码已发到 ${email}，请查收后输入`),
    resend: (email, purpose) => requestCode(purpose, email, '已重新发送，请查收'),

    verify: (email, code, purpose) =>
      answer(async () => {
        // A recovery code opens a session as well; `setPassword` then uses that session's token.
        await enter(await client.verify(email, code, CODE_TYPE[purpose]), email);
        return purpose === 'recovery'
          ? { ok: true, message: '验证成功，请设置新密码', next: 'set-password' }
          : { ok: true, message: '验证成功，已登录' };
      }),

    setPassword: (password) =>
      answer(async () => {
        const token = await accessToken();
        if (!token) return { ok: false, message: '登录已失效，请重新获取验证码' };
        await client.setPassword(token, password);
        return { ok: true, message: '新密码已保存' };
      }),

    marketing: () => withMarketing(client.marketing),
    setMarketing: (on) =>
      withMarketing(async (token) => {
        await client.setMarketing(token, on);
        return on;
      }),

    // The order matters: the typed address is compared first, the wish is noted next, then the
    // service is asked, and the local record goes last.
    deleteAccount: (email) =>
      answer(async () => {
        const record = await read();
        if (!record?.session) return { ok: false, message: '请先登录' };
        if (!sameEmail(email, record.email)) {
          return { ok: false, message: OTHER_EMAIL_TEXT };
        }
        const token = await accessToken();
        if (!token) return { ok: false, message: '登录已失效，请重新登录后再删除' };
        // The id comes from the record read above, as the record is gone once the deletion
        // succeeds.
        const { id } = record.session.user;
        // Noted before the call, so that a deletion whose reply gets lost isn't forgotten.
        await deletion?.begin(id);
        await client.deleteAccount(token).catch(async (error: unknown) => {
          const { status } = error as GoTrueError;
          // A 4xx is a clear refusal, so the account still exists and the note is dropped. Status
          // 0 or 5xx leaves the outcome unknown, and the note stays open.
          if (status >= 400 && status < 500) await deletion?.settle(id, true);
          throw error;
        });
        // False means that the service no longer knows the user, which marks the noted deletion as
        // done.
        await deletion?.settle(id, false);
        await store(null);
        return { ok: true, message: '账号和云端数据已删除，这台电脑上的记录也清掉了' };
      }),

    // Without `closeData`, there is nothing to close and signing out goes straight on.
    signOut: (closeData = async () => undefined) =>
      answer(async () => {
        // The record is taken out first and kept in hand, both for its token and to put it back if
        // closing the data fails.
        const record = await takeOut();
        if (record?.session) {
          const told = client.signOut(record.session.access_token);
          // Neither a refusal nor the time limit stops the sign-out on this machine.
          await withTimeout(told, SIGN_OUT_LIMIT_MS, 'logout').catch(() => undefined);
        }
        try {
          await closeData();
        } catch (error) {
          // Puts the record back before rethrowing, so the view in the answer shows the account
          // again.
          await store(record);
          throw error;
        }
        return { ok: true, message: '已退出' };
      }),
  };
}

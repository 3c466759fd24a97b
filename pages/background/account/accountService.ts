import type {
  AccountResult,
  AccountView,
  MarketingResult,
} from '../../../src/account/accountReplies';
import type { HostedBackend } from '../../../src/account/backend';
import {
  AUTH_CALLBACK_URL,
  type OAuthProvider,
  type OtpPurpose,
} from '../../../src/account/signInRules';
import { messageOf } from '../../../src/outsideData/messageOf';
import { createPause } from '../../../src/state/pause';
import { createSerialQueue } from '../../../src/state/serialQueue';
import { withTimeout } from '../../../src/state/withTimeout';
import type { TokenSource } from '../askWithToken';
import type { AccountDeletion } from './accountDeletion';
import {
  accountErrorText,
  isSessionRejected,
  isSessionRevoked,
  oauthErrorText,
  SIGN_IN_EXPIRED,
  waitSecondsOf,
} from './accountErrors';
import { type AccountRecord, accountViewOf, readAccountRecord } from './accountRecord';
import { type AccountSession, createAuthClient, GoTrueError } from './authClient';
import { beginOAuth, createOAuthPendingStore, type OAuthPendingStore } from './oauth';

type Outcome = Omit<AccountResult, 'view'>;

/** Whoever is signed in, with a token that is good for the next request. */
export interface SignedInUser {
  readonly userId: string;
  readonly token: string;
  /** How far the service's clock is ahead of this machine's. */
  readonly aheadMs: number;
}

export interface AccountService {
  view(): Promise<AccountView>;
  /** Tells the pages the present state. */
  publish(): Promise<void>;
  /** Fails when the session could not be renewed in time. */
  readonly accessToken: TokenSource;
  current(): Promise<SignedInUser | null>;
  /** As stored on this machine, without a request to the account's server. */
  userId(): Promise<string | null>;
  /** Waits for a renewal that is under way. */
  settled(): Promise<void>;
  keepAlive(): Promise<void>;
  /** Renews the session now, on the user's word or because the service refused it. */
  recheck(): Promise<Pick<AccountView, 'state'>>;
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

export interface AccountDeps {
  readonly backend: HostedBackend;
  readonly vault: {
    get(): Promise<unknown>;
    set(record: AccountRecord | null): Promise<void>;
  };
  readonly publish: (status: Pick<AccountView, 'state'>) => Promise<void>;
  readonly now: () => number;
  readonly oauthStore?: OAuthPendingStore;
  readonly deletion?: Pick<AccountDeletion, 'begin' | 'settle'>;
}

const CODE_WAIT_SEC = 60;
/** Signing out does not wait for a service that is out of reach. */
const SIGN_OUT_LIMIT_MS = 3000;
const RECHECK_PAUSE_MS = 10_000;
/** How much of its life a session must have left, for a request and between two keep-alives. */
const REQUEST_MARGIN_MS = 60_000;
const KEEP_ALIVE_MARGIN_MS = 600_000;

const NEXT_STEP = {
  signup: 'verify-signup',
  recovery: 'verify-recovery',
  login: 'verify-login',
} as const;
const CODE_TYPE = { signup: 'signup', recovery: 'recovery', login: 'email' } as const;

const withoutBlanks = (email: string) => email.trim().toLowerCase();

export function createAccountService(deps: AccountDeps): AccountService {
  const { backend, vault, now, deletion, oauthStore = createOAuthPendingStore() } = deps;
  const client = createAuthClient(backend, now);
  /** Every change of the record knows the one before. */
  const inTurn = createSerialQueue();
  let renewal: Promise<void> | undefined;
  const recheckPause = createPause(RECHECK_PAUSE_MS, now);

  const read = async () => readAccountRecord(await vault.get());
  const view = async () => accountViewOf(await read(), now());

  async function write(record: AccountRecord | null) {
    await vault.set(record);
    const { state } = accountViewOf(record, now());
    await deps.publish({ state });
  }

  async function enter(session: AccountSession, typedEmail = '') {
    await deletion?.settle(session.user.id, true);
    const email = session.user.email ?? typedEmail;
    await inTurn(() => write({ email, session, confirmedAt: now() }));
  }

  async function renewOnce() {
    const used = (await read())?.session;
    if (!used) return;
    let isRevoked = false;
    const renewed = await client.refresh(used.refresh_token).catch((error: unknown) => {
      isRevoked = isSessionRevoked(error);
      if (isSessionRejected(error)) return null;
      throw error;
    });
    const isAnswered = renewed !== null || isRevoked;
    const isDeleted = isAnswered && (await deletion?.settle(used.user.id, renewed !== null));
    await inTurn(async () => {
      const record = await read();
      // Somebody signed out, or in as someone else, while the service was asked.
      if (record?.session?.refresh_token !== used.refresh_token) return;
      if (isDeleted) return write(null);
      const confirmedAt = renewed ? now() : record.confirmedAt;
      await write({
        ...{ email: record.email, session: renewed, confirmedAt },
        ...(isRevoked && { isRevoked }),
      });
    });
  }

  /** One at a time: the service takes each refresh token once. */
  function renew(): Promise<void> {
    renewal ??= renewOnce().finally(() => {
      renewal = undefined;
    });
    return renewal;
  }

  async function renewQuietly() {
    try {
      await renew();
    } catch (error) {
      console.warn('[Tessaline] 账号会话没有续上，稍后再试：', messageOf(error));
    }
  }

  const lifeLeftMs = ({ expires_at, aheadMs = 0 }: AccountSession) =>
    expires_at * 1000 - (now() + aheadMs);

  async function freshSession(): Promise<AccountSession | null> {
    const session = (await read())?.session ?? null;
    if (!session || lifeLeftMs(session) >= REQUEST_MARGIN_MS) return session;
    await renew();
    return (await read())?.session ?? null;
  }

  const storedToken = async () => (await freshSession())?.access_token ?? null;

  async function accessToken(refused?: string) {
    const token = await storedToken();
    if (token === null || token !== refused) return token;
    await recheck();
    return storedToken();
  }

  async function recheck() {
    if (recheckPause.isOn()) await renewal?.catch(() => undefined);
    else if ((await read())?.session) {
      recheckPause.start();
      await renewQuietly();
    }
  }

  /** Ended from another device: the pages learn it now, not when the token is over. */
  const followRevocation = async (error: unknown) =>
    isSessionRevoked(error) ? renewQuietly() : undefined;

  /** Account operations never fail: they say what went wrong. */
  async function answer(
    run: () => Promise<Outcome>,
    textOf: (error: unknown) => string = accountErrorText,
  ): Promise<AccountResult> {
    let outcome: Outcome;
    try {
      outcome = await run();
    } catch (error) {
      if (!(error instanceof GoTrueError)) console.error('[Tessaline] 账号操作出错：', error);
      await followRevocation(error);
      outcome = { ok: false, message: textOf(error) };
    }
    return { ...outcome, view: await view() };
  }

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
      if (wait !== undefined) {
        const text = `验证码刚发过，${wait} 秒后才能重发；上一封里的验证码照样能用`;
        return { ok: true, message: text, next, wait };
      }
      if (error instanceof GoTrueError && error.status >= 500) {
        return { ok: false, message: '验证码邮件没发出去，请稍后再试' };
      }
      throw error;
    }
  }

  async function withMarketing(run: (token: string) => Promise<boolean>): Promise<MarketingResult> {
    try {
      const token = await accessToken();
      return token ? { ok: true, on: await run(token) } : { ok: false, message: '请先登录' };
    } catch (error) {
      await followRevocation(error);
      return { ok: false, message: accountErrorText(error) };
    }
  }

  const codeSenders = {
    signup: client.resendSignUpCode,
    recovery: client.sendRecoveryCode,
    login: client.sendSignInCode,
  } as const satisfies Record<OtpPurpose, (email: string) => Promise<void>>;

  const requestCode = (purpose: OtpPurpose, email: string, message: string) =>
    answer(() =>
      sendCode(purpose, message, async () => {
        await codeSenders[purpose](email);
        return undefined;
      }),
    );

  return {
    view,
    publish: async () => {
      const { state } = await view();
      await deps.publish({ state });
    },
    accessToken,
    async current() {
      const session = await freshSession();
      if (!session) return null;
      const { user, access_token, aheadMs = 0 } = session;
      return { userId: user.id, token: access_token, aheadMs };
    },
    userId: async () => (await read())?.session?.user.id ?? null,
    settled: async () => {
      await renewal?.catch(() => undefined);
    },

    async keepAlive() {
      const record = await read();
      const isDue =
        record?.session &&
        (accountViewOf(record, now()).state === 'unverified' ||
          lifeLeftMs(record.session) < KEEP_ALIVE_MARGIN_MS);
      if (isDue) await renewQuietly();
      const { state } = await view();
      await deps.publish({ state });
    },

    async recheck() {
      await recheck();
      const { state } = await view();
      return { state };
    },

    signIn: (email, password) =>
      answer(async () => {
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
      let provider: OAuthProvider | undefined;
      return answer(
        async () => {
          const pending = await oauthStore.take(state, now());
          if (!pending) return { ok: false, message: SIGN_IN_EXPIRED };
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
          if (!session) return undefined;
          await enter(session, email);
          return { ok: true, message: '注册成功，已登录' };
        }),
      ),

    requestRecovery: (email) =>
      requestCode('recovery', email, `如果 ${email} 注册过，验证码已发出，请查收后输入`),
    requestOtp: (email) => requestCode('login', email, `验证码已发到 ${email}，请查收后输入`),
    resend: (email, purpose) => requestCode(purpose, email, '已重新发送，请查收'),

    verify: (email, code, purpose) =>
      answer(async () => {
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

    deleteAccount: (email) =>
      answer(async () => {
        const record = await read();
        if (!record?.session) return { ok: false, message: '请先登录' };
        if (withoutBlanks(email) !== record.email.toLowerCase()) {
          return { ok: false, message: '邮箱不对：请输入当前登录的邮箱来确认' };
        }
        const token = await accessToken();
        if (!token) return { ok: false, message: '登录已失效，请重新登录后再删除' };
        const { id } = record.session.user;
        await deletion?.begin(id);
        await client.deleteAccount(token).catch(async (error: unknown) => {
          const { status } = error as GoTrueError;
          if (status >= 400 && status < 500) await deletion?.settle(id, true);
          throw error;
        });
        await deletion?.settle(id, false);
        await inTurn(() => write(null));
        return { ok: true, message: '账号和云端数据已删除，这台电脑上的记录也清掉了' };
      }),

    signOut: (closeData = async () => undefined) =>
      answer(async () => {
        const record = await inTurn(async () => {
          const before = await read();
          await write(null);
          return before;
        });
        if (record?.session) {
          const told = client.signOut(record.session.access_token);
          await withTimeout(told, SIGN_OUT_LIMIT_MS, 'logout').catch(() => undefined);
        }
        try {
          await closeData();
        } catch (error) {
          await inTurn(() => write(record));
          throw error;
        }
        return { ok: true, message: '已退出' };
      }),
  };
}

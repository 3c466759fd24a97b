// The calls of the hosted sign-in service. Nothing is kept here.

import { GoTrueError } from '../../../src/account/accountErrors';
import type { HostedBackend } from '../../../src/account/secondServer';
import { SERVER_ANSWERS_WITHIN_MS } from '../../../src/account/serverOutOfReach';
import type { OAuthProvider } from '../../../src/account/signInProviders';
import { isRecord } from '../../../src/outsideData/checks';
import { NEWS_BY_MAIL_AT_FIRST } from '../../../src/settings/allDefaults';

/** What the service gives to whoever is signed in. Its names are the service's own. */
export interface AccountSession {
  readonly access_token: string;
  readonly refresh_token: string;
  /** Seconds since the epoch, by the service's clock. */
  readonly expires_at: number;
  readonly user: { readonly id: string; readonly email?: string };
  /** How far the service's clock is ahead of this machine's, where one of them is wrong. */
  readonly aheadMs?: number;
}

const NO_CONNECTION = '连不上账号服务';
/** The service counts in whole seconds, and clocks are never quite right. */
const CLOCK_TOLERANCE_MS = 10_000;

/**
 * Paths begin with a slash, so trailing slashes of the address are cut to avoid doubling them.
 */
const baseOf = ({ url }: HostedBackend) => url.replace(/\/+$/, '');

/**
 * Resolves for any HTTP status; callers check it themselves. `init.headers` must be a plain
 * object, because spreading a Headers instance would add nothing.
 */
async function send(backend: HostedBackend, path: string, init: RequestInit): Promise<Response> {
  try {
    return await backend.fetch(baseOf(backend) + path, {
      ...init,
      headers: {
        apikey: backend.anonKey,
        'Content-Type': 'application/json',
        ...init.headers,
      },
      signal: AbortSignal.timeout(SERVER_ANSWERS_WITHIN_MS),
    });
  } catch {
    // Status 0 marks a request without an answer, timeouts included, and sets it apart from
    // refusals, which carry an HTTP status.
    throw new GoTrueError(NO_CONNECTION, 0, 'network');
  }
}

/**
 * Never throws: an empty body, broken JSON or a reply that isn't a record becomes an empty record.
 * The status and missing fields then decide what happens.
 */
function parseReply(text: string): Record<string, unknown> {
  try {
    const reply: unknown = JSON.parse(text);
    return isRecord(reply) ? reply : {};
  } catch {
    return {};
  }
}

/**
 * The order of names is their priority. Null and undefined are passed over, but 0 and empty text
 * count: with `msg` null and `message` "x", the result is "x".
 */
const firstOf = (reply: Record<string, unknown>, names: readonly string[]) =>
  names.map((name) => reply[name]).find((value) => value !== undefined && value !== null);

const bearer = (token: string) => ({ Authorization: `Bearer ${token}` });

async function authRequest(
  backend: HostedBackend,
  path: string,
  body?: unknown,
  token?: string,
  method = 'POST',
): Promise<Record<string, unknown>> {
  const response = await send(backend, `/auth/v1${path}`, {
    method,
    headers: token ? bearer(token) : {},
    ...(body !== undefined && { body: JSON.stringify(body) }),
  });
  // The connection can break after the headers have arrived; that is reported like one that never
  // opened.
  const text = await response.text().catch(() => {
    throw new GoTrueError(NO_CONNECTION, 0, 'network');
  });
  const reply = parseReply(text);
  if (response.ok) return reply;
  const message = firstOf(reply, ['msg', 'error_description', 'message', 'error']);
  // `error_code` comes before `code`, which may just repeat the status: with `code` 400 and
  // `error_code` "session_expired", the latter is used.
  const code = firstOf(reply, ['error_code', 'code', 'error']);
  throw new GoTrueError(
    String(message ?? `HTTP ${response.status}`),
    response.status,
    code === undefined ? undefined : String(code),
  );
}

/**
 * Both are milliseconds by this machine's clock, taken before the question and after the reply.
 */
interface Moments {
  readonly sentAt: number;
  readonly now: number;
}

/**
 * How far ahead the service's clock is, as far as its reply tells: it was written some time between
 * the question and now, and a machine may have slept meanwhile.
 */
function aheadOf(expiresAt: unknown, expiresIn: unknown, { sentAt, now }: Moments): number {
  if (typeof expiresAt !== 'number' || typeof expiresIn !== 'number') return 0;
  // The moment the session was issued, in milliseconds. Sent at 100000 and read at 101000, with
  // `expires_at` 3760 and `expires_in` 3600, it is 160000: more than the tolerance past now, so
  // the service is 59000 ahead.
  const serverTime = (expiresAt - expiresIn) * 1000;
  if (serverTime > now + CLOCK_TOLERANCE_MS) return serverTime - now;
  // With `expires_at` 3640 in that example, the service's time is 40000, which is before 90000, so
  // the result is -60000. In between, the clocks count as equal.
  return serverTime < sentAt - CLOCK_TOLERANCE_MS ? serverTime - sentAt : 0;
}

function readSession(reply: Record<string, unknown>, moments: Moments): AccountSession {
  const { access_token, refresh_token, expires_at, expires_in, user } = reply;
  const isWhole =
    typeof access_token === 'string' &&
    typeof refresh_token === 'string' &&
    isRecord(user) &&
    typeof user.id === 'string';
  // The reply was a success by its HTTP status, so 500 is given here to have it treated as a
  // failure of the service.
  if (!isWhole) throw new GoTrueError('响应里没有会话', 500);
  // Matters only when `expires_at` is missing: at 50000 ms with `expires_in` 1800, the session
  // ends at 50 + 1800 = 1850 seconds.
  const lifeSec = typeof expires_in === 'number' ? expires_in : 3600;
  const aheadMs = aheadOf(expires_at, expires_in, moments);
  return {
    access_token,
    refresh_token,
    expires_at:
      typeof expires_at === 'number' ? expires_at : Math.floor(moments.now / 1000) + lifeSec,
    user: user as AccountSession['user'],
    ...(aheadMs !== 0 && { aheadMs }),
  };
}

export type CodeType = 'signup' | 'recovery' | 'email';

export interface AuthClient {
  signIn(email: string, password: string): Promise<AccountSession>;
  refresh(refreshToken: string): Promise<AccountSession>;
  exchangeCode(code: string, verifier: string): Promise<AccountSession>;
  /** Null when a code was mailed that has to be entered first. */
  signUp(email: string, password: string, uiLang?: string): Promise<AccountSession | null>;
  sendRecoveryCode(email: string): Promise<void>;
  /** Only for addresses that have an account. */
  sendSignInCode(email: string): Promise<void>;
  resendSignUpCode(email: string): Promise<void>;
  verify(email: string, code: string, type: CodeType): Promise<AccountSession>;
  setPassword(token: string, password: string): Promise<void>;
  /** Whether the user wants mail about the product. */
  marketing(token: string): Promise<boolean>;
  setMarketing(token: string, on: boolean): Promise<void>;
  signOut(token: string): Promise<void>;
  deleteAccount(token: string): Promise<void>;
}

const isChinese = (uiLang: string) => uiLang === 'zh-Hans' || uiLang === 'zh-Hant';

export function createAuthClient(backend: HostedBackend, now: () => number): AuthClient {
  const post = (path: string, body: unknown, token?: string) =>
    authRequest(backend, path, body, token);
  // For calls that must end in a session: a reply without a whole one rejects.
  async function openSession(path: string, body: unknown) {
    // Read before the request, so that a slow reply isn't mistaken for a clock that is wrong.
    const sentAt = now();
    const reply = await post(path, body);
    return readSession(reply, { sentAt, now: now() });
  }

  return {
    signIn: (email, password) => openSession('/token?grant_type=password', { email, password }),
    refresh: (refresh_token) => openSession('/token?grant_type=refresh_token', { refresh_token }),
    exchangeCode: (auth_code, code_verifier) =>
      openSession('/token?grant_type=pkce', { auth_code, code_verifier }),
    async signUp(email, password, uiLang) {
      const sentAt = now();
      // The language is stored with the user only when it isn't Chinese: "en" sends `ui_lang`
      // "en", while "zh-Hans" or none leaves `data` out altogether.
      const data = uiLang && !isChinese(uiLang) ? { ui_lang: uiLang } : undefined;
      const reply = await post('/signup', { email, password, ...(data && { data }) });
      // Without an access token the sign-up waits for a mailed code. That is no error, so
      // `readSession` must not see such a reply.
      return reply.access_token ? readSession(reply, { sentAt, now: now() }) : null;
    },
    sendRecoveryCode: async (email) => void (await post('/recover', { email })),
    // `create_user` false keeps a sign-in code from opening an account for an unknown address.
    sendSignInCode: async (email) => void (await post('/otp', { email, create_user: false })),
    resendSignUpCode: async (email) => void (await post('/resend', { type: 'signup', email })),
    verify: (email, token, type) => openSession('/verify', { email, token, type }),
    setPassword: async (token, password) =>
      void (await authRequest(backend, '/user', { password }, token, 'PUT')),
    async marketing(token) {
      // The undefined body leaves `body` out of the request, as fetch rejects a GET that has one.
      const { user_metadata } = await authRequest(backend, '/user', undefined, token, 'GET');
      const chosen = isRecord(user_metadata) ? user_metadata.marketing_opt_in : undefined;
      // Someone who has never chosen gets the default; a stored false is a choice and is kept.
      return typeof chosen === 'boolean' ? chosen : NEWS_BY_MAIL_AT_FIRST;
    },
    setMarketing: async (token, on) =>
      void (await authRequest(backend, '/user', { data: { marketing_opt_in: on } }, token, 'PUT')),
    // The local scope ends this session only, so the user's other devices stay signed in.
    signOut: async (token) => void (await post('/logout?scope=local', {}, token)),
    async deleteAccount(token) {
      // Uses `send` directly because this path lies outside `/auth/v1`, and only the status of the
      // reply matters.
      const { ok, status } = await send(backend, '/rest/v1/rpc/delete_account', {
        method: 'POST',
        headers: bearer(token),
        body: '{}',
      });
      // The status has to be passed on: the account service uses it to tell a refusal from an
      // unknown outcome.
      if (!ok) throw new GoTrueError(`删除账号失败（${status}）`, status, 'delete_failed');
    },
  };
}

/** The provider's sign-in page, by way of the hosted service. */
export function authorizeUrl(
  backend: HostedBackend,
  provider: OAuthProvider,
  redirectTo: string,
  challenge: string,
  scopes?: string,
): string {
  // URLSearchParams escapes the return address. Only the challenge goes out here; its verifier is
  // sent later by `exchangeCode`. Empty scopes are left out.
  const query = new URLSearchParams({
    provider,
    redirect_to: redirectTo,
    code_challenge: challenge,
    code_challenge_method: 's256',
    ...(scopes && { scopes }),
  });
  return `${baseOf(backend)}/auth/v1/authorize?${query}`;
}

import type { AccountView } from '../../../src/account/accountReplies';
import { ASKED_AGAIN_AFTER_MS } from '../../../src/account/serverOutOfReach';
import { messageOf } from '../../../src/outsideData/messageOf';
import { createPause } from '../../../src/state/pause';
import { createSerialQueue } from '../../../src/state/serialQueue';
import type { TokenSource } from '../askWithToken';
import type { AccountDeletion } from './accountDeletion';
import { type AccountRecord, accountViewOf, readAccountRecord } from './accountRecord';
import type { AccountSession } from './authClient';
import { isSessionRejected, isSessionRevoked } from './refusedSession';

/** Whoever is signed in, with a token that is good for the next request. */
export interface SignedInUser {
  readonly userId: string;
  readonly token: string;
  /** How far the service's clock is ahead of this machine's. */
  readonly aheadMs: number;
}

/** What everybody may ask about the session. */
export interface SessionAccess {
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
}

/** The session as it is stored on this machine, renewed before it ends. */
interface SessionKeeper extends SessionAccess {
  read(): Promise<AccountRecord | null>;
  store(record: AccountRecord | null): Promise<void>;
  /** Answers what was stored. */
  takeOut(): Promise<AccountRecord | null>;
  enter(session: AccountSession, typedEmail?: string): Promise<void>;
  /** Ended from another device: the pages learn it now, not when the token is over. */
  followRevocation(error: unknown): Promise<void>;
}

export interface SessionDeps {
  readonly refresh: (refreshToken: string) => Promise<AccountSession>;
  readonly vault: {
    get(): Promise<unknown>;
    set(record: AccountRecord | null): Promise<void>;
  };
  readonly publish: (status: Pick<AccountView, 'state'>) => Promise<void>;
  readonly now: () => number;
  readonly deletion?: Pick<AccountDeletion, 'settle'>;
  /** False where nobody has to sign in, or can. */
  readonly hasAccounts?: boolean;
}

const EVERYBODY: AccountView = { state: 'signed-in', email: null };

/** How much of its life a session must have left, for a request and between two keep-alives. */
const REQUEST_MARGIN_MS = 60_000;
const KEEP_ALIVE_MARGIN_MS = 600_000;

export function createSessionKeeper(deps: SessionDeps): SessionKeeper {
  const { vault, now, deletion, hasAccounts = true } = deps;
  /** Every change of the record knows the one before. */
  const inTurn = createSerialQueue();
  let renewal: Promise<void> | undefined;
  const recheckPause = createPause(ASKED_AGAIN_AFTER_MS, now);

  // A session from a time with accounts stays stored, for when they come back.
  const read = async () => (hasAccounts ? readAccountRecord(await vault.get()) : null);
  const view = async () => (hasAccounts ? accountViewOf(await read(), now()) : EVERYBODY);

  async function publish() {
    const { state } = await view();
    await deps.publish({ state });
  }

  async function write(record: AccountRecord | null) {
    await vault.set(record);
    const { state } = accountViewOf(record, now());
    await deps.publish({ state });
  }

  const store = (record: AccountRecord | null) => inTurn(() => write(record));

  async function enter(session: AccountSession, typedEmail = '') {
    await deletion?.settle(session.user.id, true);
    const email = session.user.email ?? typedEmail;
    await store({ email, session, confirmedAt: now() });
  }

  async function renewOnce() {
    const used = (await read())?.session;
    if (!used) return;
    let isRevoked = false;
    const renewed = await deps.refresh(used.refresh_token).catch((error: unknown) => {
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
        email: record.email,
        session: renewed,
        confirmedAt,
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

  const followRevocation = async (error: unknown) =>
    isSessionRevoked(error) ? renewQuietly() : undefined;

  return {
    read,
    store,
    takeOut: () =>
      inTurn(async () => {
        const before = await read();
        await write(null);
        return before;
      }),
    enter,
    followRevocation,
    view,
    publish,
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
      await publish();
    },

    async recheck() {
      await recheck();
      const { state } = await view();
      return { state };
    },
  };
}

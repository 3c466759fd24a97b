import { accountErrorText, GoTrueError } from '../../../src/account/accountErrors';
import { createSerialQueue } from '../../../src/state/serialQueue';
import type { SignedInUser } from '../account';
import { asksBeforeMerging } from './askBeforeMerging';
import { createExchange, type Exchange } from './exchange';
import { createNewRowsReader } from './newRows';
import { type SyncApi, SyncHttpError } from './syncApi';
import { SYNC_FAILED } from './syncErrors';
import { syncHash } from './syncHash';
import {
  forgetKind,
  forgetPlace,
  readSyncMeta,
  SYNC_META_VERSION,
  type SyncDecision,
  type SyncMeta,
  userIdOf,
} from './syncMeta';
import type { SyncEntry, SyncSource } from './syncSource';

export interface SyncStatus {
  readonly state: 'off' | 'needs-merge' | 'paused' | 'syncing' | 'ok' | 'error';
  /** In milliseconds; null before the first time. */
  readonly lastSyncedAt: number | null;
  /** With `needs-merge`: how many items besides the settings are on this machine. */
  readonly localCount?: number;
  /** With `error`. */
  readonly message?: string;
  readonly code?: string;
}

/** Keeps this machine's items and the account's the same. */
export interface SyncEngine {
  /** Fails when the exchange did, so that it is tried again. One run at a time. */
  run(): Promise<SyncStatus>;
  status(): SyncStatus;
  /** The user's answer to the question whether this machine's data joins the account's. */
  decide(choice: SyncDecision): Promise<void>;
  /** Lets the next run read everything again. */
  rescan(): Promise<void>;
  /** Treats a kind as never exchanged. */
  forget(kind: string): Promise<void>;
  /** Forgets the account and brings the signed-out user's settings back. */
  reset(): Promise<void>;
  /** Notes that the user changed something just now. */
  noteChange(): void;
  /**
   * Whether the account still lacks something of this machine. What the user keeps out of it counts
   * when `evenPaused`.
   */
  hasUnsent(options?: { readonly evenPaused: boolean }): Promise<boolean>;
}

export interface SyncEngineDeps {
  readonly auth: {
    current(): Promise<SignedInUser | null>;
    userId(): Promise<string | null>;
  };
  readonly local: SyncSource;
  readonly api: SyncApi;
  readonly meta: {
    get(): Promise<unknown>;
    set(meta: SyncMeta | null): Promise<void>;
  };
  readonly publish: (status: SyncStatus) => Promise<void>;
  readonly now: () => number;
  /** Whether the open data is the signed-in user's, or not claimed yet. */
  readonly owner: () => Promise<boolean>;
  /** Whether there is unclaimed data, which never joins an account unasked. */
  readonly forceAsk: () => Promise<boolean>;
  /** Whether the open data already belongs to the signed-in user. */
  readonly ownScope: () => Promise<boolean>;
  /** The application's version. */
  readonly version: string;
}

/** The record of a large account takes its time to encrypt. What a break costs is sent again. */
const STORE_PAUSE_MS = 2000;

/** Codes of an exchange that lacked what could not be read here, or what the account never takes. */
const PARTLY_READ = 'read:local';
const PARTLY_SENT = 'push:4xx';

/** Whether the last run did all that could be done. */
export const isExchanged = ({ state, code }: SyncStatus): boolean =>
  state === 'ok' || code === PARTLY_READ || code === PARTLY_SENT;

type Stage = 'auth' | 'adopt' | 'push' | 'fetch' | 'pull';

/** Another account's data is being opened. That ends a run, and is no failure. */
class OwnerChanged extends Error {}

function syncErrorCode(stage: Stage, error: unknown): string {
  const isHttp = error instanceof SyncHttpError || error instanceof GoTrueError;
  if (!isHttp) return `${stage}:local`;
  const { status } = error;
  if (status === 0) return `${stage}:net`;
  if ([401, 403, 409, 429].includes(status)) return `${stage}:${status}`;
  return `${stage}:${status >= 500 ? '5xx' : '4xx'}`;
}

function syncErrorText(error: unknown): string {
  if (error instanceof GoTrueError) return accountErrorText(error);
  return (error instanceof Error && error.message) || SYNC_FAILED;
}

export function createSyncEngine(deps: SyncEngineDeps): SyncEngine {
  const { auth, local, api, now } = deps;
  const inTurn = createSerialQueue();
  const newRows = createNewRowsReader(api, now);
  let status: SyncStatus = { state: 'off', lastSyncedAt: null };
  /** Grows with every reset, which also ends the run that is under way. */
  let resets = 0;
  /** The user's first change since the items were read last. */
  let changedAt: number | undefined;

  async function publish(next: Partial<SyncStatus>): Promise<SyncStatus> {
    const { localCount, message, code, ...lasting } = status;
    status = { ...lasting, ...next };
    await deps.publish(status);
    return status;
  }

  async function fail(stage: Stage, error: unknown): Promise<never> {
    if (error instanceof OwnerChanged) throw error;
    const code = syncErrorCode(stage, error);
    await publish({ state: 'error', message: syncErrorText(error), code });
    throw error;
  }

  /** A run's hold on the stored record; it lets go once the data is no longer this user's. */
  async function open(user: SignedInUser) {
    const startedIn = resets;
    const meta = readSyncMeta(await deps.meta.get(), user.userId);
    const readAt = now();
    // The page hears changes as they happen. What went just before a restart went before that.
    const deletedAt = changedAt ?? (meta.checkedAt || readAt);
    changedAt = undefined;
    const { kinds, entries, withheld, problem, rounds } = await local.read();

    async function checkOwner() {
      if (startedIn !== resets || !(await deps.owner())) throw new OwnerChanged();
    }
    let storedAt = now();
    async function store() {
      await checkOwner();
      await deps.meta.set(meta);
      storedAt = now();
    }
    if (rounds) {
      if (rounds.last < meta.round) {
        // What is missing there was taken back by a power cut or a backup, and deleted by nobody.
        for (const kind of rounds.kinds) forgetKind(meta, kind);
        forgetPlace(meta);
        // Stored first: after a crash before the new round has begun, all this is done again.
        await store();
      }
      meta.round = await rounds.start(meta.round);
    }
    const exchange = (active: readonly string[]): Exchange =>
      createExchange({
        user,
        meta,
        source: local,
        api,
        newRows,
        entries,
        kinds: active,
        withheld,
        readAt,
        deletedAt,
        checkOwner,
        store,
        storeNowAndThen: async () => {
          if (Math.abs(now() - storedAt) >= STORE_PAUSE_MS) await store();
        },
      });
    return { meta, kinds, entries, problem, readAt, checkOwner, store, exchange };
  }

  type Opened = Awaited<ReturnType<typeof open>>;

  function upgrade(meta: SyncMeta, entries: readonly SyncEntry[]) {
    for (const { kind, key, value } of entries) {
      const id = `${kind}\u0000${key}`;
      if (meta.known[id] !== syncHash(value)) continue;
      const form = local.outgoing(kind, value);
      if (form === undefined) delete meta.known[id];
      else meta.known[id] = syncHash(form);
    }
    meta.v = SYNC_META_VERSION;
  }

  /** Without the server, at least the time of a deletion is kept. */
  async function noteDeletions() {
    const userId = await auth.userId();
    if (!userId) return;
    const { meta, kinds, exchange, store } = await open({ userId, token: '', aheadMs: 0 });
    if (meta.decision !== 'merge') return;
    exchange(kinds).changes();
    await store();
  }

  async function currentUser(): Promise<SignedInUser | null> {
    try {
      return await auth.current();
    } catch (error) {
      await noteDeletions().catch(() => undefined);
      return fail('auth', error);
    }
  }

  async function settleDecision({ meta, entries }: Opened): Promise<number> {
    const localCount = entries.filter(({ kind }) => kind !== 'settings').length;
    if (meta.decision === null && !(await asksBeforeMerging(localCount, deps))) {
      meta.decision = 'merge';
    }
    return localCount;
  }

  async function exchangeAll(opened: Opened, waiting: Partial<SyncStatus> | null) {
    const { meta, kinds, problem, readAt, store } = opened;
    const exchange = opened.exchange(waiting ? ['settings'] : kinds);
    let stage: Stage = 'adopt';
    try {
      if (kinds.includes('settings') && !meta.adopted) {
        await exchange.adoptSettings(await deps.ownScope());
      }
      stage = 'push';
      const refused = await exchange.push();
      stage = 'fetch';
      if (refused.length > 0) await exchange.settleRefused(refused);
      if (!waiting) meta.checkedAt = readAt;
      stage = 'pull';
      await (waiting ? exchange.pullSettings() : exchange.pull());
      if (waiting) return await publish(waiting);
      const lastSyncedAt = now();
      const refusal = exchange.refusal();
      if (!problem && !refusal) return await publish({ state: 'ok', lastSyncedAt });
      const message = problem ?? syncErrorText(refusal);
      const code = problem ? PARTLY_READ : PARTLY_SENT;
      return await publish({ state: 'error', lastSyncedAt, message, code });
    } catch (error) {
      if (error instanceof OwnerChanged) throw error;
      await store().catch(() => undefined);
      if (waiting) {
        console.warn('[Tessaline] 设置没有同步上，稍后再试：', syncErrorText(error));
        return publish(waiting);
      }
      return fail(stage, error);
    }
  }

  async function runOnce(): Promise<SyncStatus> {
    const user = await currentUser();
    if (!user) return publish({ state: 'off' });
    const opened = await open(user).catch((error: unknown) => fail('auth', error));
    const { meta, kinds, entries, checkOwner, store } = opened;
    await checkOwner();
    if (meta.v !== SYNC_META_VERSION) {
      upgrade(meta, entries);
      await store();
    }
    if (meta.readBy !== deps.version) {
      // What other machines stored with a newer version may have been no good for the last one.
      forgetPlace(meta);
      meta.readBy = deps.version;
    }
    const localCount = await settleDecision(opened);
    if (meta.decision === 'merge') {
      await publish({ state: 'syncing' });
      return exchangeAll(opened, null);
    }
    const waiting: Partial<SyncStatus> =
      meta.decision === null ? { state: 'needs-merge', localCount } : { state: 'paused' };
    if (kinds.includes('settings')) return exchangeAll(opened, waiting);
    await store();
    return publish(waiting);
  }

  /** Changes the stored record between two runs. */
  const amend = (change: (meta: SyncMeta) => void) =>
    inTurn(async () => {
      const userId = await auth.userId();
      if (!userId) return;
      const meta = readSyncMeta(await deps.meta.get(), userId);
      change(meta);
      await deps.meta.set(meta);
    });

  return {
    run: () =>
      inTurn(async () => {
        try {
          return await runOnce();
        } catch (error) {
          if (error instanceof OwnerChanged) return status;
          throw error;
        }
      }),
    status: () => status,
    decide: (choice) =>
      amend((meta) => {
        meta.decision = choice;
      }),
    rescan: () => amend(forgetPlace),
    forget: (kind) => amend((meta) => forgetKind(meta, kind)),
    async reset() {
      resets++;
      await deps.meta.set(null);
      await local.restoreGuestSettings();
      await publish({ state: 'off', lastSyncedAt: null });
    },
    noteChange() {
      changedAt ??= now();
    },
    async hasUnsent({ evenPaused } = { evenPaused: false }) {
      const since = changedAt;
      // A run that hangs leaves the status of the one before.
      if (status.state === 'ok' && since === undefined) return false;
      try {
        // The session may have ended, and what it left unsent is still here.
        const userId = userIdOf(await deps.meta.get());
        const { meta, kinds, exchange } = await open({ userId, token: '', aheadMs: 0 });
        const isCounted = evenPaused || meta.decision !== 'paused';
        return isCounted && exchange(kinds).changes().length > 0;
      } finally {
        changedAt = since ?? changedAt; // looking sends nothing
      }
    },
  };
}

import type { ScopedOperations } from '../../../src/account/scopedDatabases';
import { isSignedOutDataKept } from './howLongSignedOutDataStays';

/** The data of whoever uses the application without an account. */
const GUEST = '_guest';
/** Data from before there were accounts, until somebody claims it. */
const LEGACY_SCOPE = '_legacy';

/** Gives one owner's data that lives elsewhere to another. */
export type HandOver = (from: string, to: string) => Promise<void>;

/** Decides whose data is open. Opening another one restarts the application. */
export interface ScopeManager {
  /** At the start: brings the open data in line with who is signed in. */
  boot(userId: string | null): Promise<void>;
  /** The same where there are no accounts: all stays, for whoever signs in when there are some. */
  bootWithoutAccounts(): Promise<void>;
  signIn(userId: string): Promise<void>;
  /** `wipe` deletes the account's data on this machine. */
  signOut(options: { readonly wipe: boolean }): Promise<void>;
  /** Deletes that account's data on this machine. */
  forget(userId: string): Promise<void>;
  legacyAccepted(userId: string): Promise<void>;
  legacyDeclined(userId: string): Promise<void>;
  /** Clears away data that was left long ago, if its account has it. */
  sweep(): Promise<void>;
  isLegacyLive(): Promise<boolean>;
}

export function createScopeManager(deps: {
  readonly backend: ScopedOperations;
  readonly now: () => number;
  readonly handOver?: HandOver;
  /** Whether no account has some of the open data. */
  readonly hasUnsent: () => Promise<boolean>;
  /** The open data is an account's, and nobody's comes in its place. */
  readonly beforeGuest: () => Promise<void>;
}): ScopeManager {
  const { backend, now, handOver = async () => undefined } = deps;
  async function activate(id: string, discardCurrent = false) {
    if (id === GUEST) await deps.beforeGuest();
    // If nobody can tell, the data counts as unsent, so that it is kept.
    const hasUnsent = !discardCurrent && (await deps.hasUnsent().catch(() => true));
    await backend.activate(id, now(), { discardCurrent, hasUnsent });
  }
  const isLegacyLive = async () => (await backend.live()) === LEGACY_SCOPE;

  /** The open data becomes that owner's, who may have left some here before. */
  async function giveTo(from: string, to: string) {
    await handOver(from, to).catch(() => undefined);
    try {
      const isKnown = (await backend.list()).some(({ id }) => id === to);
      if (!isKnown) return await backend.rename(from, to);
      await backend.addTo(to);
      await activate(to, true);
    } catch (error) {
      await handOver(to, from).catch(() => undefined);
      throw error;
    }
  }

  return {
    async boot(userId) {
      const live = await backend.live();
      if (live === null) {
        const unclaimed = async () => ((await backend.hasPersonalData()) ? LEGACY_SCOPE : GUEST);
        return backend.adopt(userId ?? (await unclaimed()));
      }
      if (live === GUEST) return userId === null ? undefined : activate(userId, true);
      if ((await backend.list()).some(({ id }) => id === GUEST)) await backend.drop(GUEST);
      if (live !== LEGACY_SCOPE && live !== userId) await activate(userId ?? GUEST);
    },
    async bootWithoutAccounts() {
      const live = await backend.live();
      if (live === null) return backend.adopt(LEGACY_SCOPE);
      // The first sign-in would delete it. An account's data stays open until its owner is back.
      if (live === GUEST) await giveTo(GUEST, LEGACY_SCOPE);
    },
    async signIn(userId) {
      const live = await backend.live();
      if (live !== userId && live !== LEGACY_SCOPE) await activate(userId, live === GUEST);
    },
    async signOut({ wipe }) {
      const live = await backend.live();
      // Unclaimed data stays open. Once left, nobody would be asked about it again.
      if (live === null || live === GUEST || live === LEGACY_SCOPE) return;
      await activate(GUEST, wipe);
    },
    async forget(userId) {
      if ((await backend.live()) === userId) await activate(GUEST, true);
      else await backend.drop(userId);
    },
    legacyAccepted: (userId) => giveTo(LEGACY_SCOPE, userId),
    async legacyDeclined(userId) {
      if (await isLegacyLive()) await activate(userId);
    },
    async sweep() {
      const live = await backend.live();
      for (const scope of await backend.list()) {
        const { id, hasUnsent } = scope;
        if (id === live || id === GUEST || isSignedOutDataKept(scope, now())) continue;
        if (id === LEGACY_SCOPE) await backend.drop(id);
        else if (!hasUnsent) await backend.expire(id, now());
      }
    },
    isLegacyLive,
  };
}

import type { ScopedOperations } from '../../../src/account/scopedDatabases';

/** The data of whoever uses the application without an account. */
const GUEST = '_guest';
/** Data from before there were accounts, until somebody claims it. */
const LEGACY_SCOPE = '_legacy';

const KEPT_FOR_MS = 2_592_000_000; // 30 days

/** Gives one owner's data that lives elsewhere to another. */
export type HandOver = (from: string, to: string) => Promise<void>;

/** Decides whose data is open. Opening another one restarts the application. */
export interface ScopeManager {
  /** At the start: brings the open data in line with who is signed in. */
  boot(userId: string | null): Promise<void>;
  signIn(userId: string): Promise<void>;
  /** `wipe` deletes the account's data on this machine. */
  signOut(options: { readonly wipe: boolean }): Promise<void>;
  legacyAccepted(userId: string): Promise<void>;
  legacyDeclined(userId: string): Promise<void>;
  /** Clears away data that was left more than 30 days ago. */
  sweep(): Promise<void>;
  isLegacyLive(): Promise<boolean>;
}

export function createScopeManager(deps: {
  readonly backend: ScopedOperations;
  readonly now: () => number;
  readonly handOver?: HandOver;
}): ScopeManager {
  const { backend, now, handOver = async () => undefined } = deps;
  const activate = (id: string, discardCurrent = false) =>
    backend.activate(id, now(), { discardCurrent });
  const isLegacyLive = async () => (await backend.live()) === LEGACY_SCOPE;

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
    async legacyAccepted(userId) {
      await handOver(LEGACY_SCOPE, userId).catch(() => undefined);
      try {
        await backend.rename(LEGACY_SCOPE, userId);
      } catch (error) {
        await handOver(userId, LEGACY_SCOPE).catch(() => undefined);
        throw error;
      }
    },
    async legacyDeclined(userId) {
      if (await isLegacyLive()) await activate(userId);
    },
    async sweep() {
      const live = await backend.live();
      for (const { id, signedOutAt, expiredAt } of await backend.list()) {
        const isDue =
          id !== live &&
          id !== GUEST &&
          signedOutAt !== null &&
          expiredAt === null &&
          now() - signedOutAt > KEPT_FOR_MS;
        if (isDue) await (id === LEGACY_SCOPE ? backend.drop(id) : backend.expire(id, now()));
      }
    },
    isLegacyLive,
  };
}

import type { ScopedOperations } from '../../../src/account/scopedDatabases';
import { DAY_MS } from '../../../src/core/days';
import { keepLastStudyLang } from '../../../src/settings/lastStudyLang';
import { storageItem } from '../../../src/storage/storageItem';
import { logged } from '../logged';
import type { AccountService } from './accountService';
import { createScopeLock, type ScopeLock } from './openDataLock';
import { createScopeManager, type HandOver, type ScopeManager } from './whoseDataIsOpen';

/** Keeps the open data in line with who is signed in. */
export interface ScopeChanges {
  readonly lock: ScopeLock;
  readonly scopes: ScopeManager;
  /** Whose data is open; null while other data is being opened. */
  openId(): Promise<string | null>;
  /** Whether the open data belongs to the signed-in user. */
  isOwn(): Promise<boolean>;
  /** The same, or the data is nobody's yet. Never while other data is being opened. */
  isOwner(): Promise<boolean>;
  /** Whether there is data from before the account that the user has to decide about. */
  hasUnclaimed(): Promise<boolean>;
  /** Opens the data of whoever has just signed in. Fails when that can't be opened. */
  afterSignIn(): Promise<void>;
  /** Takes the user's answer about unclaimed data; false when there is none. */
  settleUnclaimed(isMine: boolean): Promise<boolean>;
  /** Gives an empty unclaimed folder to the user. */
  claimEmpty(): Promise<void>;
  /** Clears away data that was left long ago. `isDaily`: at most once a day. */
  sweep(isDaily: boolean): Promise<void>;
}

const sweptAtItem = storageItem<number>('local:scopeSweptAt', { fallback: 0 });

export function createScopeChanges(deps: {
  readonly backend: ScopedOperations;
  readonly account: Pick<AccountService, 'userId'>;
  /** Whether somebody may be signed in whose session the system does not open now. */
  readonly isSessionLocked: () => Promise<boolean>;
  readonly now: () => number;
  readonly handOver?: HandOver;
  readonly hasUnsent: () => Promise<boolean>;
  readonly hasAccounts: boolean;
  /** Whether somebody can say whose the data is that no account has. */
  readonly canAsk: boolean;
}): ScopeChanges {
  const { backend, account, now, hasAccounts } = deps;
  const scopes = createScopeManager({
    ...deps,
    beforeGuest: () => logged('[Tessaline] 没记下学的语言：', keepLastStudyLang),
  });
  const lock = createScopeLock(() =>
    logged('[Tessaline] 本机记录的账号归属没对上：', async () => {
      if (!hasAccounts) {
        await scopes.bootWithoutAccounts();
        return backend.sweepIdb();
      }
      const userId = await account.userId();
      // The session can be back at the next start. Until then its owner's data stays open.
      if (userId === null && (await deps.isSessionLocked())) return;
      await scopes.boot(userId);
      if (userId !== null && !deps.canAsk) await joinUnasked(userId);
      await backend.sweepIdb();
    }),
  );

  /** What the account has here already could not be reached any more. */
  async function joinUnasked(userId: string) {
    if (!(await scopes.isLegacyLive())) return;
    const isHere = (await backend.list()).some(({ id }) => id === userId);
    if (isHere) await scopes.legacyAccepted(userId);
  }

  async function isOwn() {
    const [live, userId] = await Promise.all([backend.live(), account.userId()]);
    return live !== null && live === userId;
  }

  return {
    lock,
    scopes,
    async openId() {
      if (lock.held()) return null;
      await lock.idle();
      return backend.live();
    },
    isOwn,
    async isOwner() {
      if (lock.held()) return false;
      try {
        return (await scopes.isLegacyLive()) || (await isOwn());
      } catch {
        return false; // the application is about to restart with other data
      }
    },
    hasUnclaimed: async () => (await scopes.isLegacyLive()) && backend.hasPersonalData(),

    async afterSignIn() {
      await lock.idle();
      const userId = await account.userId();
      if (userId !== null) await lock.run(() => scopes.signIn(userId));
    },

    async settleUnclaimed(isMine) {
      const userId = await account.userId();
      if (userId === null || !(await scopes.isLegacyLive())) return false;
      await lock.run(() =>
        isMine ? scopes.legacyAccepted(userId) : scopes.legacyDeclined(userId),
      );
      return true;
    },

    async claimEmpty() {
      const userId = await account.userId();
      if (userId === null || !(await scopes.isLegacyLive())) return;
      if (await backend.hasPersonalData()) return;
      await lock.run(() => scopes.legacyAccepted(userId));
    },

    sweep: (isDaily) =>
      logged('[Tessaline] 清理退出超过 30 天的本机记录出错：', async () => {
        await lock.idle();
        // Nobody could get it back by signing in.
        if (!hasAccounts) return;
        const sinceLastMs = now() - (await sweptAtItem.getValue());
        if (isDaily && sinceLastMs >= 0 && sinceLastMs < DAY_MS) return;
        await lock.serial(scopes.sweep);
        if (isDaily) await sweptAtItem.setValue(now());
      }),
  };
}

import type { AccountResult } from '../../../src/account/accountReplies';
import { withTimeout } from '../../../src/state/withTimeout';
import { logged } from '../logged';
import type { AccountDeletion } from './accountDeletion';
import type { AccountService } from './accountService';
import type { ScopeLock } from './openDataLock';
import type { ScopeManager } from './whoseDataIsOpen';

/** What signing out and deleting the account need of the sync. */
interface LeavingSync {
  /** Whether something on this machine has not reached the account yet. */
  hasUnsent(): Promise<boolean>;
  /** Forgets what was exchanged with the account. */
  reset(): Promise<void>;
}

interface LeaveDeps {
  readonly account: Pick<
    AccountService,
    'signOut' | 'deleteAccount' | 'recheck' | 'userId' | 'view'
  >;
  readonly sync: LeavingSync;
  readonly scopes: Pick<ScopeManager, 'signOut' | 'forget' | 'isLegacyLive'>;
  readonly lock: ScopeLock;
}

const LAST_UPLOAD_MS = 5000;

export function createSignOutFlow(
  deps: LeaveDeps & { readonly lastUpload: () => Promise<unknown> },
): (options: { readonly wipe: boolean }) => Promise<AccountResult> {
  const { account, sync, scopes, lock } = deps;
  return async ({ wipe }) => {
    await lock.idle();
    await withTimeout(deps.lastUpload(), LAST_UPLOAD_MS, 'upload').catch(() => undefined);
    // Unclaimed data stays in any case.
    if (wipe && !(await scopes.isLegacyLive()) && (await sync.hasUnsent())) {
      const message =
        '有些学习记录还没同步到账号，现在清掉就找不回来了。请联网后再试，或者先不清掉记录直接退出';
      return { ok: false, message, view: await account.view() };
    }
    const result = await account.signOut(() => lock.run(() => scopes.signOut({ wipe })));
    if (!result.ok) return result;
    await logged('[Tessaline] 退出时没清掉同步记账：', sync.reset);
    return result;
  };
}

export interface DeleteAccountFlow {
  /** `email` is what the user typed to confirm. */
  start(email: string): Promise<AccountResult>;
  /** For a start of the application: ends what a broken connection, or a full disk, left undone. */
  finish(): Promise<void>;
}

export function createDeleteAccountFlow(
  deps: LeaveDeps & { readonly deletion: AccountDeletion },
): DeleteAccountFlow {
  const { account, sync, scopes, lock, deletion } = deps;

  async function clearData() {
    const { userId, isDone } = (await deletion.find()) ?? {};
    // Whoever still counts as signed in would get the same folder again.
    if (!userId || !isDone || (await account.userId()) === userId) return;
    await lock.run(() => scopes.forget(userId));
    await deletion.forget();
  }

  return {
    async start(email) {
      await lock.idle();
      const result = await account.deleteAccount(email);
      if (!result.ok) return result;
      await logged('[Tessaline] 删除账号后没清掉同步记账：', sync.reset);
      try {
        await clearData();
        return result;
      } catch (error) {
        console.warn('[Tessaline] 删除账号后没清掉本机记录：', error);
        return { ...result, message: '账号和云端数据已删除，但这台电脑上的记录这次没清掉' };
      }
    },
    async finish() {
      if (!(await deletion.find())) return;
      await lock.idle();
      // Whether the service still knows the user shows when the session is renewed.
      await account.recheck();
      await logged('[Tessaline] 删除账号后没清掉本机记录：', clearData);
    },
  };
}

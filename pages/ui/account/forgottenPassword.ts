import type { AccountResult, AccountView } from '../../../src/account/accountReplies';
import { storageItem } from '../../../src/storage/storageItem';

/** When the code was entered, in milliseconds. */
const recoveringItem = storageItem<number>('local:recoveringSince', { fallback: 0 });

/** Whoever comes back later has a password, or asks for another code. */
const STAYS_DUE_MS = 600_000;

/**
 * Between the code that was mailed for a forgotten password and the new password. The right code
 * signs in, and the application restarts with the account's data: the question has to outlive that.
 */
export interface Recovery {
  /** Runs the request that takes the code. */
  begin(verify: () => Promise<AccountResult>): Promise<AccountResult>;
  end(): void;
  /** Goes on after the restart. */
  resume(view: AccountView | null): Promise<void>;
}

export function createForgottenPassword(setRecovering: (isRecovering: boolean) => void): Recovery {
  const store = (since: number | null) =>
    recoveringItem
      .setValue(since)
      .catch((error) => console.warn('[Tessaline] 找回密码的进度没记上：', error));

  function end() {
    setRecovering(false);
    void store(null);
  }

  return {
    async begin(verify) {
      setRecovering(true);
      await store(Date.now());
      const result = await verify();
      if (!result.ok || result.next !== 'set-password') end();
      return result;
    },
    end,
    async resume(view) {
      const since = await recoveringItem.getValue().catch(() => 0);
      if (since === 0) return;
      const passedMs = Date.now() - since;
      if (view?.state === 'signed-in' && passedMs >= 0 && passedMs < STAYS_DUE_MS) {
        setRecovering(true);
      } else await store(null);
    },
  };
}

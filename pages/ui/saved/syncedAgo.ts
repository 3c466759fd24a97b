import type { SyncStatusView } from '../../../src/account/accountReplies';
import { syncStateLabel } from '../account';

const MINUTE_MS = 60_000;

/** When the account was synced last, or why not. Empty where there is nothing to tell. */
export function syncLabel(sync: SyncStatusView | null, now: number): string {
  if (sync?.state !== 'ok' || sync.lastSyncedAt === null) return syncStateLabel(sync);
  const minutes = Math.floor((now - sync.lastSyncedAt) / MINUTE_MS);
  if (minutes < 1) return '刚刚同步';
  return minutes < 60 ? `${minutes} 分钟前同步` : `${Math.floor(minutes / 60)} 小时前同步`;
}

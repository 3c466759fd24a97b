import type { SyncStatusView } from '../../../src/account/accountReplies';
import { localDay } from '../../../src/core/days';
import { formatTimeOfDay, spacedMonthAndDay } from '../../../src/core/howDatesAreWritten';
import { messageOf } from '../../../src/outsideData/messageOf';

const STATE_LABELS: Readonly<Record<string, string>> = {
  ok: '已同步',
  syncing: '同步中',
  'needs-merge': '还没同步',
  paused: '同步已暂停',
  error: '同步没成功',
};

/** Empty where there is nothing to tell. */
export const syncStateLabel = (sync: { readonly state: string } | null): string =>
  (sync && STATE_LABELS[sync.state]) ?? '';

export const SYNC_SCOPE_TIP =
  '收藏的单词、订阅、每集进度在手机和电脑之间同步；收藏的句子默认只存在这台电脑上。';
/** The same for who isn't signed in yet, with what else an account is for. */
export const WHY_SIGN_IN_TIP =
  '收藏的单词、订阅、每集进度在手机和电脑之间同步；收藏的句子默认只存在这台电脑上。订阅要登录，不登录只能听示范。没有账号时，登录一次就注册好了。';

/** Asks whether what this machine holds joins the account. `count`: how many records, where that is known. */
export const unmergedText = (count: number | undefined): string =>
  count
    ? `这台电脑上有 ${count} 条学习记录，还没合并到账号`
    : '这台电脑上有之前的学习记录，还没合并到账号';

export const LINE_SYNC_TIP = '只同步是哪个视频的第几句，不带原文。';

const MINUTE_MS = 60_000;

/** When the account was synced last, or why not. Empty where there is nothing to tell. */
export function syncLabel(sync: SyncStatusView | null, now: number): string {
  if (sync?.state !== 'ok' || sync.lastSyncedAt === null) return syncStateLabel(sync);
  const minutes = Math.floor((now - sync.lastSyncedAt) / MINUTE_MS);
  if (minutes < 1) return '刚刚同步';
  return minutes < 60 ? `${minutes} 分钟前同步` : `${Math.floor(minutes / 60)} 小时前同步`;
}

/** `time` in milliseconds. */
export function syncedAtLabel(time: number, now = Date.now()): string {
  const [date, clock] = [new Date(time), formatTimeOfDay(time)];
  if (localDay(date) === localDay(new Date(now))) return clock;
  return `${spacedMonthAndDay(date)} ${clock}`;
}

export function networkErrorText(error: unknown): string {
  const message = messageOf(error);
  const isNetwork = /failed to fetch|networkerror|load failed/i.test(message);
  return isNetwork ? '连不上服务器，检查网络后重试' : message;
}

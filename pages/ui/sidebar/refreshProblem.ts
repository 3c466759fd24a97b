import type { ReaderSource } from '../../../src/reader/records';
import { BLOCKED_HOST_TEXT, isBlockedFeedHost } from '../subscriptions';

/** Why a subscription is marked; null where its last refresh went well. One failure is enough. */
export function refreshProblem({
  lastError,
  url,
}: Pick<ReaderSource, 'lastError' | 'url'>): string | null {
  if (!lastError) return null;
  return isBlockedFeedHost(url) ? `上次刷新失败：${BLOCKED_HOST_TEXT}` : '上次刷新失败';
}

// Which items have the dot of what nobody has read yet, when they lose it, and how many there are.

import type { Bridge } from '../../../../src/bridge/channels';
import { UNREAD_MS } from '../../../../src/reader/howLongUnreadOrNew';
import type { ReaderItem, ReaderSource } from '../../../../src/reader/records';

export const isNewUnread = (
  { readAt, publishedAt }: Pick<ReaderItem, 'readAt' | 'publishedAt'>,
  now: number,
): boolean => readAt === null && (publishedAt === null || now - publishedAt < UNREAD_MS);

/** The number beside home, a folder or the list of what is unread. */
export const countUnread = (sources: readonly Pick<ReaderSource, 'unread'>[]): number =>
  sources.reduce((sum, { unread }) => sum + unread, 0);

/** Who has opened an item's detail has seen what it is about: it counts as read. */
export function markOpenedAsRead(
  reader: Pick<Bridge['reader'], 'markRead'>,
  { key, readAt }: Pick<ReaderItem, 'key' | 'readAt'>,
): void {
  if (readAt !== null) return;
  reader.markRead([key], true).catch((error) => console.error('[Tessaline] 没标成已读：', error));
}

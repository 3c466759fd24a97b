/*
 * Counts an unread item as new until its age reaches `UNREAD_MS`, and without limit if undated.
 */
import { UNREAD_MS } from '../../../../src/reader/howLongNew';
import type { ReaderItem } from '../../../../src/reader/records';

export const isNewUnread = (
  { readAt, publishedAt }: Pick<ReaderItem, 'readAt' | 'publishedAt'>,
  now: number,
): boolean => readAt === null && (publishedAt === null || now - publishedAt < UNREAD_MS);

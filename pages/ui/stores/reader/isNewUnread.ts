import { DAY_MS } from '../../../../src/core/days';
import type { ReaderItem } from '../../../../src/reader/records';

/** What nobody opened for so long is no longer news. */
const NEWS_MS = 30 * DAY_MS;

export const isNewUnread = (
  { readAt, publishedAt }: Pick<ReaderItem, 'readAt' | 'publishedAt'>,
  now: number,
): boolean => readAt === null && (publishedAt === null || now - publishedAt < NEWS_MS);

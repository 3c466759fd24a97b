import type { ReaderItem } from '../../../../src/reader/records';

/** What nobody opened for so long is no longer news. */
const NEWS_MS = 30 * 24 * 60 * 60 * 1000;

export const isNewUnread = (
  { readAt, publishedAt }: Pick<ReaderItem, 'readAt' | 'publishedAt'>,
  now: number,
): boolean => readAt === null && (publishedAt === null || now - publishedAt < NEWS_MS);

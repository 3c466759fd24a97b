import { UNREAD_MS } from '../../../src/reader/howLongUnreadOrNew';

/** What came out earlier counts as read. */
export const openSince = (now: number): number => now - UNREAD_MS;

/** The condition on a row of `items`; the first value of the statement is `openSince`. */
export const isOpen = (table: string): string =>
  `(${table}.read_at is null and (${table}.published_at is null or ${table}.published_at > ?1))`;

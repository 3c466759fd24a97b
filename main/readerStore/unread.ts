import { DAY_MS } from '../../src/core/days';

const UNREAD_MS = 30 * DAY_MS;

/** Older items count as read: nobody works through the past of a new subscription. */
export const openSince = (now: number): number => now - UNREAD_MS;

/** The condition on a row of `items`; the first value of the statement is `openSince`. */
export const isOpen = (table: string): string =>
  `(${table}.read_at is null and (${table}.published_at is null or ${table}.published_at > ?1))`;

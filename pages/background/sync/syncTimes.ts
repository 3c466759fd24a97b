/** How often this machine and the account are compared while nothing changes here. */
export const COMPARED_EVERY_MINUTES = 5;

/** How soon a change is sent. Several in this time go together. */
export const CHANGE_SENT_AFTER_MS = 2000;

/** After each failure twice as long, up to the longest. */
export const FIRST_RETRY_MS = 5000;
export const LONGEST_RETRY_MS = 1_800_000;

/** Without an end, one lost answer would stop every later sync. */
export const SERVER_TAKES_MS = 120_000;
/** What is only read begins to come sooner, or not at all. */
export const SERVER_BEGINS_WITHIN_MS = 30_000;

import { DAY_MS } from '../../src/core/days';

/** Only new content is worth telling of and preparing unasked. Some feeds serve it a little late. */
export const NEW_MS = 3 * DAY_MS;

/**
 * A hotel's login page stands in for feeds, and would for sound and articles: nobody would ask for
 * those again.
 */
export const ANSWERED = 'i.source_key in (select key from sources where last_error is null)';

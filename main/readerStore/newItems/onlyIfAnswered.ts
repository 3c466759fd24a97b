/**
 * A hotel's login page stands in for feeds, and would for sound and articles: nobody would ask for
 * those again.
 */
export const ANSWERED = 'i.source_key in (select key from sources where last_error is null)';

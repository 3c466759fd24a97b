/**
 * Exports one number, 30, and keeps no logic or state.
 */
export const MOST_SEARCH_HITS = 30;

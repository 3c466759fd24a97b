/** So soon the podcast directory is asked for its charts again. */
export const CHARTS_KEPT_MS = 21_600_000;
export const SEARCHES_KEPT_MS = 60_000;

/** So many shows a chart of podcasts lists, of all genres or of one. The directory has no longer ones. */
export const CHART_LENGTH = 200;

/** So soon the podcast directory is asked for its charts again. */
export const CHARTS_KEPT_MS = 21_600_000;

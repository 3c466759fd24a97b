/** So many shows a chart of podcasts lists, of all genres or of one. The directory has no longer ones. */
export const CHART_LENGTH = 200;

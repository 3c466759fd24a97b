/** How many lines with expressions are remembered of an episode. */
export const MOST_RECENT_LINES = 6;

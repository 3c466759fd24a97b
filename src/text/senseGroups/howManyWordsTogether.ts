// How many words light up together.

export const LEAST_WORDS = 2;
export const MOST_WORDS = 4;
/** A run longer than this is cut even where one part has no content. */
export const LONG_RUN = 6;

/** Written without blanks: here a group is measured by its weight, not by its words. */
export const LEAST_WEIGHT: Readonly<Record<string, number>> = { ja: 5, th: 4, zh: 4 };

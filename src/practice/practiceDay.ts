const EIGHT_HOURS_MS = 28_800_000;

/**
 * The date (YYYY-MM-DD) of a moment in milliseconds, as practice is counted: a new day begins at
 * midnight of UTC+8, wherever the learner is.
 */
export const dayInUtc8 = (time: number) =>
  new Date(time + EIGHT_HOURS_MS).toISOString().slice(0, 10);

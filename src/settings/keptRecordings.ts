// How many recordings of the learner's voice are kept, and for how long.

/** The days that a recording may stay; the first is the usual choice. */
export const TAKE_DAYS = [7, 15, 30] as const;

/** The newest ones of each line. */
export const TAKES_A_LINE = 3;

// How many recordings of the learner's voice are kept, and for how long.

/** The days that a recording may stay, to choose from. */
export const TAKE_DAYS = [7, 15, 30] as const;
export const TAKE_DAYS_LABELS: Readonly<Record<(typeof TAKE_DAYS)[number], string>> = {
  7: '7 天',
  15: '15 天',
  30: '30 天',
};

/** The newest ones of each line. */
export const TAKES_A_LINE = 3;

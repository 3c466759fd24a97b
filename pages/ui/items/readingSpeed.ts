// How fast a learner reads, by which the minutes of an article are reckoned.

/** One sign of Chinese, Japanese or Korean says as much as some letters. */
export const SIGNS_A_MINUTE = 400;
export const LETTERS_A_MINUTE = 1000;

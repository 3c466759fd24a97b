// How long captions are waited for, in milliseconds.

/** For one file of them; then they count as missing. */
export const LONGEST_WAIT_MS = 15_000;

/** For the end of an advertisement before a video. */
export const LONGEST_AD_MS = 180_000;

/** An empty answer is tried again after these. */
export const EMPTY_RETRY_MS: readonly number[] = [1000, 5000];
export const SECONDARY_EMPTY_RETRY_MS = 1500;

/** How long the site wants to be left alone once it has refused. */
export const AFTER_REFUSAL_MS = 45_000;

/** The tracks of the next video may be on their way for so long before the learner is told. */
export const LATE_MS = 3000;

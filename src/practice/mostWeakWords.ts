/** Words that often go wrong: how many are known, the worst first. */
export const MOST_WEAK_WORDS = 100;
/** How many of them one review of an episode looks for. */
export const MOST_WEAK_WORDS_OF_REVIEW = 40;

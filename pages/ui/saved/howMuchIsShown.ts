// How much the page of what was saved shows at first sight.

/** Of a word. */
export const [MOST_MEANINGS, MOST_SPELLINGS] = [2, 2];

/** Saved words below the line that they are from. */
export const WORDS_OF_A_LINE = 3;

/** Lines that were saved since the last look, before they are unfolded. */
export const NEW_LINES = 3;

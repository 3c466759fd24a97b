// How much the list of casual speech shows of an expression.

/** Of its places in the episode. */
export const MOST_LISTED = 20;
/** Of the ways in which it was said, the commonest first. */
export const MOST_SPELLINGS = 3;

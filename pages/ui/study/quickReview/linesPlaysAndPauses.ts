// How much of each expression the quick review plays, and how fast it goes on.

/** Of each expression. */
export const LINES_A_GROUP = 4;

export const PLAYS_A_LINE = 2;

/** From the end of an expression to the next one, where they come by themselves. */
export const TURN_AFTER_MS = 800;

/** By this the time for a whole review is estimated. */
export const EXPRESSIONS_A_MINUTE = 6;

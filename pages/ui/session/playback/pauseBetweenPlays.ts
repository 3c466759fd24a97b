/** The pause between two plays of a line, also in dictation, as a part of the line's length. */
export const PAUSE_BETWEEN_PLAYS = 0.5;

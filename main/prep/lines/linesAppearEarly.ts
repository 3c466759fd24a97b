/** A line is shown this much before its first character is heard. */
export const LINES_APPEAR_EARLY_MS = 350;

/** A part that was looked at. */
export const PEEK_STAYS_MS = 1500;

/** Kanji come a moment after the line, so that the reading is seen for itself. */
export const KANJI_SHOWN_AFTER_MS = 1500;

/** Nothing was typed for so long. */
export const HELP_OFFERED_AFTER_MS = 12_000;

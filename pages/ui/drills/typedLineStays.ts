// How long what was typed can still be looked at.

/** The line, before the next one comes. */
export const TYPED_LINE_STAYS_MS = 1200;

/** The keys of a finished word or letter, over it. */
export const TYPED_KEYS_STAY_MS = 600;

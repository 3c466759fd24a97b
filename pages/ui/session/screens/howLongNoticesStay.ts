// How long the study says something over the line.

/** A few words that are read at a glance. */
export const GLANCE_MS = 1500;
export const SENTENCE_MS = 4000;
/** How a drill is typed, or why it can't be: long enough to be read while the drill comes or goes. */
export const ABOUT_DRILL_MS = 5000;
/** What is only told once. */
export const TOLD_ONCE_MS = 6000;
/** Points at the translation that was masked just now. */
export const MASK_HINT_MS = 3000;

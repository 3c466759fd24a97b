// What the AI is given, and how long.

/** Letters of a line. Longer ones aren't explained. */
export const LONGEST_EXPLAINED = 400;
/** Letters that it is given of the line before, and of the one after. */
export const LONGEST_AROUND = 600;

/** It has so long for an answer. */
export const AI_ANSWERS_WITHIN_MS = 40_000;

/** Not asked again for so long after its server said that it is switched off. */
export const AI_OFF_REST_MS = 600_000;

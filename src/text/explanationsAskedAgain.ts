/** So long after they couldn't be had, explanations of casual speech are asked for again. */
export const EXPLANATIONS_ASKED_AGAIN_MS = 300_000;

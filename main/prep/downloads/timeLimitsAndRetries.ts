// When a download counts as stalled, and how often it is tried again before the learner is asked.

/** So long next to nothing may arrive of an episode, and of a speech model. */
export const EPISODE_STALLS_MS = 60_000;
export const MODEL_STALLS_MS = 45_000;

/** Whoever plays what is still being loaded waits so long for more of it. */
export const PLAYING_WAITS_MS = 90_000;

/** So long a server may take to tell whether it has a file. */
export const SERVER_ANSWERS_WITHIN_MS = 20_000;

/** After a broken connection; twice as long each time that brings nothing. */
export const RETRY_MS = 1000;
/** A server may break off at the same place each time. */
export const RETRIES_IN_VAIN = 5;

// When the account's server counts as out of reach, and how long the application does without it.

/** A call that hangs must not hold up whoever waits for it: pages give up after 30 seconds. */
export const SERVER_ANSWERS_WITHIN_MS = 20_000;

/** The learner can have it asked again, but not sooner. */
export const ASKED_AGAIN_AFTER_MS = 10_000;

/** So long somebody stays signed in while the server can't confirm it. */
export const WORKS_WITHOUT_SERVER_DAYS = 7;

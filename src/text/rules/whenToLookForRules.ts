// How long ago the last look for newer rules on casual speech must be before the next.

export const LOOK_EVERY_MS = 3_600_000;

export const AFTER_FAILURE_MS = 600_000;

/** Where the learner asks for it. */
export const WHEN_ASKED_MS = 10_000;

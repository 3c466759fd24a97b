/** An older result is renewed when the learner comes back to the window. */
export const LOOKED_THROUGH_AGAIN_MS = 600_000;

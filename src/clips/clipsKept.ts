// How much is kept of texts from elsewhere.

export const MOST_CLIPS = 500;
export const MOST_FROM_ONE_PLACE = 100;
/** Of what stands before a clip, and of what stands after it. */
export const CONTEXT_LENGTH = 32;

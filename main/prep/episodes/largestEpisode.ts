/** Larger sound isn't downloaded. */
export const LARGEST_EPISODE_BYTES = 1024 ** 3;

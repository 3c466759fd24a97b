/**
 * The mini player's width and height, in pixels.
 */
export const MINI_PLAYER_SIZE = { width: 360, height: 310 };

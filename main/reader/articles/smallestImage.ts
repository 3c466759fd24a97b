/** Smaller pictures are icons, avatars and emoji. */
export const SMALLEST_IMAGE_PX = 100;

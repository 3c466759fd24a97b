/** So many entries can be gone back to. */
export const MOST_PLAYED = 50;

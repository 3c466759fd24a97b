// Where there is no picture, the lines around the current one can be listed.

/** On either side. */
export const LINES_AROUND = 2;

/** In pixels: more lines need more. */
export const LINES_AROUND_HEIGHT = 244;

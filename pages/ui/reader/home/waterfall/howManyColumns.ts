// How many cards stand beside each other. All sizes are in pixels.

export const GAP = 14;
const LEAST_WIDTH = 220;
const INSET = 40;

export interface Columns {
  readonly count: number;
  readonly width: number;
}

/** `width` is that of the page around the columns. */
export function columnsFor(width: number): Columns {
  const room = width - INSET;
  const count = Math.max(1, Math.floor((room + GAP) / (LEAST_WIDTH + GAP)));
  return { count, width: (room - GAP * (count - 1)) / count };
}

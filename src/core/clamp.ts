/** Keeps a value in a range. One without room counts as its lower end. */
export const clamp = (value: number, least: number, most: number): number =>
  Math.min(Math.max(value, least), Math.max(least, most));

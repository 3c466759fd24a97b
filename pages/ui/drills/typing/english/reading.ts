/** How a piece of a text is said, without blanks. */
export interface Reading {
  readonly start: number;
  readonly end: number;
  readonly keys: string;
}

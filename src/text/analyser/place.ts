/** Where a word begins in a text. */
export interface Place {
  /** The text without the gaps between its phrases. */
  readonly text: string;
  readonly start: number;
  /** Where phrases stand apart: the one that the word opens, or nothing inside of one. */
  readonly phrase?: string;
}

function fits(pattern: RegExp, text: string, at: number): boolean {
  pattern.lastIndex = at;
  return pattern.test(text);
}

/** @param pattern A sticky one, for the word and what is beside it. */
export const isAt =
  (pattern: RegExp) =>
  ({ text, start, phrase }: Place): boolean =>
    fits(pattern, text, start) ||
    // Where a phrase begins, what stands before it is no part of the word.
    (phrase ? fits(pattern, text.slice(start), 0) : false);

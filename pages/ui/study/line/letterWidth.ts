const CHINESE = /[\u2e80-\uffff]/;

/** About as wide are the letters of a text, as a part of a Chinese character. */
export const letterWidth = (lines: readonly string[]): number =>
  CHINESE.test(lines.slice(0, 9).join('')) ? 1 : 0.5;

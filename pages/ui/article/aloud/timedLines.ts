import type { Cue } from '../../../../src/core/cue';

const LEAST_LINE_MS = 2500;
const CHARACTER_MS = 180;

/**
 * Gives an article's lines the times of a recording. Saved lines are found again by these times, so
 * they must stay as they are.
 */
export function timeLines(lines: readonly string[]): readonly Cue[] {
  let begin = 0;
  return lines.map((text, index) => {
    const end = begin + Math.max(LEAST_LINE_MS, CHARACTER_MS * [...text].length);
    const cue = { index, begin, end, text, ruby: [] };
    begin = end;
    return cue;
  });
}

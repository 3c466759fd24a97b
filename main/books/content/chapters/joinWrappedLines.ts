/** Scripts that put no blank between words, with their punctuation. */
const UNSPACED =
  '\\p{Script=Han}\\p{Script=Hiragana}\\p{Script=Katakana}\\p{Script=Thai}ー\\u3000-\\u303f\\uff00-\\uff9f';
const BETWEEN_UNSPACED = new RegExp(`(?<=[${UNSPACED}])\\n(?=[${UNSPACED}])`, 'gu');

/** One paragraph from the lines that it was broken into. */
export function joinLines(text: string): string {
  const lines = text.trim();
  if (!lines.includes('\n')) return lines;
  return lines
    .replace(/(?<!\s)\s*\n\s*/g, '\n')
    .replace(BETWEEN_UNSPACED, '')
    .replaceAll('\n', ' ');
}

/** Plain texts set columns with blanks. */
export const withSingleBlanks = (text: string): string => text.replace(/[ \t]{2,}/g, ' ');

/** Plain texts write emphasis as _word_. */
export const withoutEmphasisMarks = (text: string): string =>
  text.replace(/(?<![\p{L}\p{N}_])_([^_]+)_(?![\p{L}\p{N}_])/gu, '$1');

const LONE_CLOSING_MARKS = /^[”’"'»)\]」』）]+$/;

/** Sentence splitters cut closing marks off behind "?" and "!". */
export function joinDangling(lines: readonly string[]): string[] {
  const joined: string[] = [];
  for (const line of lines) {
    const before = joined.at(-1);
    if (before !== undefined && LONE_CLOSING_MARKS.test(line)) joined[joined.length - 1] += line;
    else joined.push(line);
  }
  return joined;
}

import { HEADING_MARK } from '../chapters/headings';

/** Stands where a document itself breaks a line; other line ends only break its source. */
export const LINE_BREAK = '\u2028';

/** Stands between the cells of a table. */
export const CELL_BREAK = '\x1f';

/** Some books are headings from beginning to end. */
const LONGEST_HEADING = 300;

const UNSPACED = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]/u;

function tidy(text: string): string {
  // Most paragraphs are in order.
  if (!/[^\S ]| {2}|\x1f/.test(text)) return text.trim();
  return text
    .replace(/[^\S\n\u2028]+/g, ' ')
    .replace(/ ?[\n\u2028]\s*/g, '\n')
    .replace(/(?<!\s)\s*\x1f\s*/g, ' ')
    .trim();
}

/** A book's text: paragraphs between blank lines, headings with their mark. */
export interface BookText {
  /** White space says nothing but that words and lines are apart. A text without any is left out. */
  add(text: string, kind?: 'paragraph' | 'heading'): void;
  whole(): string;
}

export function createBookText(): BookText {
  const paragraphs: string[] = [];

  function addLine(raw: string, isHeading: boolean) {
    const text = tidy(raw);
    if (text === '') return;
    if (isHeading && text.length <= LONGEST_HEADING)
      paragraphs.push(HEADING_MARK + text.replaceAll('\n', ' '));
    // Laws cite their paragraphs with the same two signs.
    else paragraphs.push(text.startsWith(HEADING_MARK) ? `§ ${text.slice(1)}` : text);
  }

  return {
    add(text, kind = 'paragraph') {
      // Chinese and Japanese books often end their paragraphs with a mere break of the line.
      const isWhole = kind === 'heading' || !text.includes(LINE_BREAK) || !UNSPACED.test(text);
      const lines = isWhole ? [text] : text.split(LINE_BREAK);
      for (const line of lines) addLine(line, kind === 'heading');
    },
    whole: () => paragraphs.join('\n\n'),
  };
}

import { HEADING_MARK } from '../chapters/headings';
import { readAozoraFile } from '../libraries/aozora';
import type { BookContent } from './bookContent';

/** Wider lines were never broken by hand. */
const WIDEST_WRAP = 120;

const SENTENCE_END = /[.!?…。！？」』][”’"'»)）]*\s*$/;

/**
 * Whether paragraphs run over several lines. Then all lines but a paragraph's last are about as
 * wide as the page, and few end a sentence; otherwise they are as long as what they say.
 */
function isWrapped(lines: readonly string[]): boolean {
  const followed = lines.filter(
    (line, index) => line.trim() !== '' && (lines[index + 1] ?? '').trim() !== '',
  );
  const widths = followed.map(({ length }) => length).sort((a, b) => a - b);
  const full = widths[Math.floor(widths.length * 0.9)] ?? 0;
  const firstFull = widths.findIndex((width) => width >= full * 0.75);
  if (full > WIDEST_WRAP || firstFull > widths.length / 2) return false;
  const ends = followed.filter((line) => SENTENCE_END.test(line)).length;
  return ends <= followed.length * 0.6;
}

/** Whether paragraphs begin with a blank and have no empty lines between them. */
function isIndented(lines: readonly string[]): boolean {
  const indented = lines.filter((line) => /^[ \t]+\S/.test(line)).length;
  const empty = lines.filter((line) => line.trim() === '').length;
  return indented < lines.length / 2 && empty < lines.length / 20;
}

/** Puts paragraphs between blank lines, as the rest expects them. */
function plainToBookText(text: string): string {
  const lines = text.replace(/\r\n?/g, '\n').split('\n');
  const own = lines.map((line) => (line.startsWith(HEADING_MARK) ? `§ ${line.slice(1)}` : line));
  if (!isWrapped(lines)) return own.join('\n\n');
  // Chinese and Japanese paragraphs begin with a wide blank.
  const isParagraph = isIndented(lines) ? /\n(?=[ \t\u3000])/g : /\n(?=\u3000)/g;
  return own.join('\n').replace(isParagraph, '\n\n');
}

export function readPlainText(text: string): BookContent {
  const aozora = readAozoraFile(text);
  return aozora ?? { text: plainToBookText(text) };
}

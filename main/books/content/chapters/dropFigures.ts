import { headingOf } from './headings';

const FIGURE = /\[(?:Illustration|Ilustración|Abbildung|Illustrazione)(?![\p{L}\p{N}])/giu;
/** No caption is longer; an unclosed one must not swallow the book. */
const CAPTION_MAX = 2000;

function endOfFigure(text: string, start: number): number {
  let depth = 0;
  const last = Math.min(text.length, start + CAPTION_MAX);
  for (let at = start; at < last; at++) {
    if (text[at] === '[') depth++;
    else if (text[at] === ']' && --depth === 0) return at + 1;
  }
  const blankLine = text.indexOf('\n\n', start);
  return blankLine < 0 ? text.length : blankLine;
}

/** Takes out the places of pictures. Headings that stand inside them stay. */
export function dropFigures(text: string): string {
  const kept: string[] = [];
  let from = 0;
  for (const { index } of text.matchAll(FIGURE)) {
    if (index < from) continue;
    const end = endOfFigure(text, index);
    const headings = text
      .slice(index + 1, end)
      .split(/\n\s*\n/)
      .map((paragraph) => paragraph.trim())
      .filter((paragraph) => headingOf(paragraph) !== null);
    kept.push(text.slice(from, index), headings.map((each) => `\n\n${each}\n\n`).join(''));
    from = end;
  }
  return kept.join('') + text.slice(from);
}

import type { RubySpan } from '../cue';

export interface AnnotatedText {
  readonly text: string;
  readonly ruby: readonly RubySpan[];
}

const READING = /[(（]([\u3041-\u3096\u30a1-\u30fa\u30fc]+)[)）]/g;
const PARENTHESES = 2;

const isKanji = (unit: number) => (unit >= 0x4e00 && unit <= 0x9fff) || unit === 0x3005;

/** Takes readings such as 漢字(かんじ) out of the text and puts them over their kanji. */
export function extractParenRuby(text: string): AnnotatedText {
  if (!text.includes('(') && !text.includes('（')) return { text, ruby: [] };
  const ruby: RubySpan[] = [];
  let cleaned = '';
  let at = 0;
  for (const { 0: whole, 1: reading = '', index } of text.matchAll(READING)) {
    // Looking back from each reading keeps long runs of kanji cheap.
    let base = index;
    while (base > at && isKanji(text.charCodeAt(base - 1))) base--;
    if (base === index) continue;
    cleaned += text.slice(at, index);
    ruby.push({ start: cleaned.length - (index - base), end: cleaned.length, reading });
    at = index + whole.length;
  }
  return { text: cleaned + text.slice(at), ruby };
}

/** Joins the readings in parentheses with those from markup, whose offsets still count them. */
export function mergeParenRuby(rawText: string, markup: readonly RubySpan[]): AnnotatedText {
  const { text, ruby } = extractParenRuby(rawText);
  if (ruby.length === 0 || markup.length === 0) return { text, ruby: [...markup, ...ruby] };

  // The offsets hardly ever go back, so it is quickest to walk on from the last one.
  let removed = 0;
  let next = 0;
  function cleanedOffset(offset: number): number {
    const lengthOf = (at: number) => (ruby[at]?.reading.length ?? 0) + PARENTHESES;
    const endOf = (at: number) => ruby[at]?.end ?? Number.POSITIVE_INFINITY;
    while (next > 0 && endOf(next - 1) + removed - lengthOf(next - 1) >= offset) {
      removed -= lengthOf(--next);
    }
    while (endOf(next) + removed < offset) removed += lengthOf(next++);
    return offset - removed;
  }
  const moved = markup.map(({ start, end, reading }) => ({
    start: cleanedOffset(start),
    end: cleanedOffset(end),
    reading,
  }));
  return { text, ruby: [...moved, ...ruby].sort((a, b) => a.start - b.start) };
}

import type { RubySpan } from '../../core/cue';
import { hasKanji, katakanaToHiragana } from '../kana';
import type { Word } from './word';

/** Part of a word: plain text, or text whose reading the subtitle file gives. */
type WordPart = { readonly text: string } | { readonly ruby: string };

const normaliseReading = (text: string) =>
  katakanaToHiragana(text).replaceAll('ゖ', 'け').replaceAll('ゕ', 'か');

const escapePattern = (text: string) => text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');

const KANJI_RUNS = /([一-\u9fff々]+)/;

/**
 * Fits the given ruby into the word's own reading: 漢字 かんじ with 漢 = カン keeps じ for 字.
 * Answers nothing when the reading cannot be divided among the parts.
 */
function rubyFromReading(parts: readonly WordPart[], reading: string): string | undefined {
  const pieces: { readonly pattern: string; readonly kept?: string }[] = [];
  for (const [index, part] of parts.entries()) {
    if ('ruby' in part) {
      pieces.push({ pattern: '(.+?)', kept: part.ruby });
      continue;
    }
    const runs = part.text.split(KANJI_RUNS);
    // Kanji directly beside a ruby part: nothing tells where one reading ends and the other begins.
    const startsBesideRuby = runs[0] === '' && runs.length > 1 && index > 0;
    const endsBesideRuby = runs.at(-1) === '' && runs.length > 1 && index < parts.length - 1;
    if (startsBesideRuby || endsBesideRuby) return undefined;
    for (const run of runs) {
      const kana = normaliseReading(run);
      pieces.push(
        hasKanji(run) ? { pattern: '(.+?)' } : { pattern: `(${escapePattern(kana)})`, kept: kana },
      );
    }
  }
  const match = reading.match(
    new RegExp(`^${pieces.map(({ pattern }) => pattern).join('')}$`, 'u'),
  );
  return match ? pieces.map(({ kept }, at) => kept ?? match[at + 1]).join('') : undefined;
}

/** Finds the ruby that begins inside a word without going through all of a long line's. */
export function spansByWord(spans: readonly RubySpan[]): (word: Word) => readonly RubySpan[] {
  if (spans.length === 0) return () => spans;
  const byStart = Map.groupBy(spans, ({ start }) => start);
  return ({ start, end }) =>
    Array.from({ length: end - start }, (_, at) => byStart.get(start + at) ?? []).flat();
}

/** The line's ruby inside the word, relative to it, without overlaps. */
function spansInWord(word: Word, spans: readonly RubySpan[]): readonly RubySpan[] {
  const kept: RubySpan[] = [];
  for (const span of [...spans].sort((a, b) => a.start - b.start)) {
    const reading = normaliseReading(span.reading.trim());
    const start = span.start - word.start;
    const end = span.end - word.start;
    const fits = start >= (kept.at(-1)?.end ?? 0) && end > start && end <= word.surface.length;
    if (reading && fits) kept.push({ start, end, reading });
  }
  return kept;
}

/** The word's reading; ruby of the subtitle file wins over the analyser. */
export function wordReading(word: Word, spans: readonly RubySpan[]): string {
  const reading = normaliseReading(word.reading);
  const kept = spansInWord(word, spans);
  if (kept.length === 0) return reading;

  const parts: WordPart[] = [];
  let at = 0;
  for (const { start, end, reading: ruby } of kept) {
    if (start > at) parts.push({ text: word.surface.slice(at, start) });
    parts.push({ ruby });
    at = end;
  }
  if (at < word.surface.length) parts.push({ text: word.surface.slice(at) });

  if (parts.some((part) => 'text' in part && hasKanji(part.text))) {
    return rubyFromReading(parts, reading) ?? reading;
  }
  return parts.map((part) => ('ruby' in part ? part.ruby : normaliseReading(part.text))).join('');
}

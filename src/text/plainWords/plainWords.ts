// Words of every study language but Japanese, which needs an analyser.
import type { RubyBlock, Word } from '../words';
import { segmentWords } from './segmentWords';

export interface PlainLine {
  readonly words: readonly Word[];
  /** The whole line without gaps, in order. */
  readonly blocks: readonly RubyBlock[];
}

// A word goes on after an apostrophe or hyphen (don't, état-major), after the invisible joiners of
// Indian scripts, and a number after its point or comma (3.5, 10:30). Single letters with points
// between them are one (i.e., 5 a.m.).
const PIECES =
  /(?<![\p{L}\p{M}\p{N}])\p{L}(?:\.\p{L})+(?![\p{L}\p{M}\p{N}])\.?|[\p{L}\p{M}\p{N}]+(?:(?:\u200c|\u200d|['’‐‑-]|(?<=\p{Nd})[.,:٫٬](?=\p{Nd}))[\p{L}\p{M}\p{N}]+)*|\s+|[^\p{L}\p{M}\p{N}\s]+/gu;
const LETTER_OR_DIGIT = /[\p{L}\p{N}]/u;

/** Scripts that write no blanks between words. */
const UNSPACED: Readonly<Record<string, { readonly locale: string; readonly script: RegExp }>> = {
  th: { locale: 'th', script: /[\u0e00-\u0e7f]/ },
  'zh-Hans': { locale: 'zh', script: /\p{Script=Han}/u },
  'zh-Hant': { locale: 'zh', script: /\p{Script=Han}/u },
};

const segmenters = new Map<string, Intl.Segmenter>();

function segmenterFor(locale: string): Intl.Segmenter | undefined {
  if (!('Segmenter' in Intl)) return undefined;
  const segmenter = segmenters.get(locale) ?? new Intl.Segmenter(locale, { granularity: 'word' });
  segmenters.set(locale, segmenter);
  return segmenter;
}

const ELISION = /^(?:qu|[ldnmtsjc])['’]/;
/** Here 's is a verb, so the word stays whole. */
const WITH_VERB = new Set(
  [
    'it',
    'he',
    'she',
    'that',
    'what',
    'who',
    'where',
    'when',
    'how',
    'there',
    'here',
    'let',
    'one',
  ].map((word) => `${word}'s`),
);

/** The form to look up: "John's" is John, "l'homme" is homme. */
export function lemmaOf(lang: string, word: string): string {
  const lower = word.toLowerCase();
  if (lang === 'fr') return lower.replace(ELISION, '');
  if (lang === 'en' && !WITH_VERB.has(lower)) return lower.replace(/['’]s$/, '');
  return lower;
}

/** Cuts a line into words and what stands between them. */
export function tokenizePlainLine(lang: string, text: string): PlainLine {
  const words: Word[] = [];
  const blocks: RubyBlock[] = [];

  function addWord(surface: string, lemma: string, start: number) {
    const index = words.length;
    const end = start + surface.length;
    const tokens = { tokenStart: index, tokenEnd: index + 1 };
    words.push({ surface, reading: '', lemma, pos: '', posDetail: '', start, end, ...tokens });
    blocks.push({ kind: 'word', top: surface, bottom: null, start, end, word: index });
  }
  function addPunctuation(mark: string, start: number) {
    const top = /\s/.test(mark) ? ' ' : mark;
    const end = start + mark.length;
    blocks.push({ kind: 'punct', top, bottom: null, start, end, word: -1 });
  }

  const unspaced = UNSPACED[lang];
  for (const { 0: piece, index: start } of text.matchAll(PIECES)) {
    const segmenter = unspaced?.script.test(piece) ? segmenterFor(unspaced.locale) : undefined;
    if (segmenter) {
      let at = start;
      for (const segment of segmentWords(segmenter, piece)) {
        if (segment.isWord) addWord(segment.text, segment.text, at);
        else addPunctuation(segment.text, at);
        at += segment.text.length;
      }
    } else if (LETTER_OR_DIGIT.test(piece)) addWord(piece, lemmaOf(lang, piece), start);
    else addPunctuation(piece, start);
  }
  return { words, blocks };
}

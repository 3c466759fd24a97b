import type { EnglishPhraseDict } from './dictionary';
import {
  hasObjectBefore,
  hasOwnObject,
  isAlongPath,
  isThingBefore,
  verbBeforeObject,
} from './particles';
import { straightQuotes } from './words';

export interface PhraseHit {
  readonly text: string;
  readonly gloss: string;
}

/** A word of a line, with its UTF-16 offsets. */
interface PhraseWord {
  readonly surface: string;
  readonly start: number;
  readonly end: number;
}

/** They may stand inside a phrase: pick it up. */
const OBJECT_WORDS = new Set(
  (
    'it them him her me us you this that these those one himself herself myself yourself ' +
    'themselves some something anything everything someone somebody anyone everyone everybody'
  ).split(' '),
);

/** The verbs that are shortened behind a word: you'd better, I'm used to it. */
const SHORTENED: Readonly<Record<string, readonly string[]>> = {
  m: ['am'],
  re: ['are'],
  s: ['is', 'has'],
  ve: ['have'],
  d: ['had'],
  ll: ['will'],
};

const normalise = (text: string) => straightQuotes(text.trim().toLowerCase()).replace(/\s+/g, ' ');

const wordCount = (phrase: string) => phrase.split(' ').length;

/** "He's got", "it's seen better days": before anything else "'s" is "is". */
const BEHIND_HAS = /^(?:been|got|had|seen|yet)$/;

/** The longest first, then by the alphabet. */
const byLength = (a: string, b: string) => wordCount(b) - wordCount(a) || (a < b ? -1 : 1);

/** Texts around the clicked word that may be set phrases. */
export function englishPhraseCandidates(
  text: string,
  words: readonly PhraseWord[],
  clicked: number,
  windowSize = 4,
): string[] {
  if (clicked < 0 || clicked >= words.length) return [];
  const most = Math.min(4, Math.max(2, Math.floor(windowSize)));
  const isBlankAfter = (index: number) =>
    /^\s+$/.test(text.slice(words[index]?.end, words[index + 1]?.start));
  const phraseOf = (...parts: readonly (PhraseWord | undefined)[]) =>
    parts.map((word) => normalise(word?.surface ?? '')).join(' ');
  const found = new Set<string>();
  const surfaces = words.map(({ surface }) => surface);
  const isMarked = (index: number) => !isBlankAfter(index);

  for (let start = Math.max(0, clicked - most + 1); start <= clicked; start++) {
    for (let end = start + 1; end < start + most && end < words.length; end++) {
      if (!isBlankAfter(end - 1)) break;
      if (end < clicked) continue;
      const isPair = end === start + 1;
      if (isPair && isAlongPath(surfaces, start, isMarked)) continue;
      if (isPair && (hasObjectBefore(surfaces, end, isMarked) || isThingBefore(surfaces, end)))
        continue;
      const phrase = phraseOf(...words.slice(start, end + 1));
      found.add(phrase);
      // "The washing machine's broken."
      if (phrase.endsWith("'s")) found.add(phrase.slice(0, -2));
      const verbs = SHORTENED[normalise(words[start]?.surface ?? '').split("'")[1] ?? ''] ?? [];
      const rest = phraseOf(...words.slice(start + 1, end + 1));
      for (const verb of verbs) {
        if (verb !== 'has' || BEHIND_HAS.test(phraseOf(words[start + 1])))
          found.add(`${verb} ${rest}`);
      }
    }
  }
  const lastStart = Math.min(clicked, words.length - 3);
  for (let start = Math.max(0, clicked - 2); start <= lastStart; start++) {
    const [first, object, last] = words.slice(start, start + 3);
    const isSplit = OBJECT_WORDS.has(normalise(object?.surface ?? ''));
    const isWhole = isBlankAfter(start) && isBlankAfter(start + 1);
    if (isSplit && isWhole && !hasOwnObject(surfaces, start + 2)) found.add(phraseOf(first, last));
  }
  for (let particle = clicked; particle <= clicked + 4; particle++) {
    const verb = verbBeforeObject(surfaces, particle, isMarked);
    const isPart = clicked === particle || clicked === verb;
    if (verb !== undefined && isPart) found.add(phraseOf(words[verb], words[particle]));
  }
  return [...found].sort(byLength);
}

export function lookupPhrases(dict: EnglishPhraseDict, texts: readonly string[]): PhraseHit[] {
  return [...new Set(texts.map(normalise))]
    .filter((text) => Object.hasOwn(dict.entries, text))
    .sort(byLength)
    .map((text) => ({ text, gloss: dict.entries[text]?.join('；') ?? '' }));
}

// What the card of a word shows, as far as dictionaries know it.

import { friendlyError } from '../../../../src/background/friendlyError';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import {
  type EnglishResult,
  englishPhraseCandidates,
  englishSayingCandidates,
  type PhraseHit,
  posLabelZh,
  withoutParts,
} from '../../../../src/text/englishLookup';
import { textRequests } from '../../../../src/text/requests';
import type { Word } from '../../../../src/text/words';
import type { WordCardData } from '../../stores/study';
import type { WordDraft } from './japaneseCard';

/**
 * An entry of null with an error of null means that the dictionary answered and has nothing; a
 * failed request has its message in the error.
 */
export interface Found<Entry> {
  readonly entry: Entry | null;
  /** Why the dictionary could not be asked, in words for the learner. */
  readonly error: string | null;
}

/**
 * Takes a promise already under way and turns its rejection into a value, so callers can show the
 * failure on the card without a catch of their own.
 */
export async function askDictionary<Entry>(
  entry: Promise<Entry | null>,
  warning: string,
): Promise<Found<Entry>> {
  try {
    return { entry: await entry, error: null };
  } catch (error) {
    console.warn(warning, error);
    return { entry: null, error: friendlyError(error) };
  }
}

async function findEnglish(
  { surface, start }: Word,
  { text }: CueAnalysis,
): Promise<EnglishResult | null> {
  // One word is asked for, so only the first answer counts; a missing one becomes null, as for a
  // word without an entry.
  const [found] = await textRequests.lookUpEnglish({
    words: [surface],
    line: { text, start },
  });
  return found ?? null;
}

export const lookUpEnglish = (line: CueAnalysis, word: Word): Promise<Found<EnglishResult>> =>
  askDictionary(findEnglish(word, line), '[Tessaline] 英语查词失败：');

/** The set phrases that a word of a line is part of. */
export async function findPhrases(
  { text, words }: CueAnalysis,
  word: Word,
): Promise<readonly PhraseHit[]> {
  // Found by identity: the word must be the very object in the line's list, since a copy gives -1.
  const at = words.indexOf(word);
  const sayings = englishSayingCandidates(text, words, at);
  const phrases = englishPhraseCandidates(text, words, at);
  const line = { text, start: word.start };
  try {
    // Both requests run together, and if either fails the hits of both are dropped. Sayings come
    // first in the joined list.
    const found = await Promise.all([
      sayings.length > 0 ? textRequests.lookUpPhrases({ phrases: sayings }) : [],
      words.length > 1 ? textRequests.lookUpPhrases({ phrases, line }) : [],
    ]);
    return withoutParts(found.flat());
  } catch (error) {
    console.warn('[Tessaline] 英语短语查词失败，这次只显示单词：', error);
    return [];
  }
}

/** What the dictionary lacks is mostly a name. In a line of capitals nothing looks like one. */
const unknownAsWritten = (word: string, line: string) =>
  line === line.toUpperCase() ? word.toLowerCase() : word;

/**
 * The card shows the spelling of the line, while the draft keeps the headword.
 */
export function englishCardOf(
  word: Word,
  { text }: Pick<CueAnalysis, 'text'>,
  { entry: found, error }: Found<EnglishResult>,
): { readonly data: WordCardData; readonly draft: WordDraft } {
  const lemma = found?.headword ?? word.surface.toLowerCase();
  // Without an entry, Paris is shown as Paris but saved as paris; in the line GO TO PARIS it is
  // shown as paris too.
  const written = found ? (found.written ?? lemma) : unknownAsWritten(word.surface, text);
  const entry = found?.entry;
  const reading = entry?.p ?? '';
  // Each sense becomes a list of one gloss: a and b give [[a], [b]], and the draft takes a.
  const senses = entry?.t.map((sense) => [sense]) ?? [];
  const data: WordCardData = {
    lemma: written,
    reading,
    pos: '',
    ...(entry && { posText: posLabelZh(entry) }),
    ...(entry?.b && entry.b !== lemma && { base: entry.b }),
    lang: 'en',
    langCode: 'en-US',
    entry: entry ? { kanji: [written], kana: [], pos: [], senses, common: true } : null,
    error,
    zh: [],
    hits: [],
    colors: {},
    saved: false,
  };
  return { data, draft: { lemma, reading, pos: '', gloss: senses[0]?.[0] ?? '' } };
}

// What the card of a word shows, as far as dictionaries know it.
import { friendlyError } from '../../../src/platform/browser/friendlyError';
import type { AskService } from '../../../src/platform/browser/serviceRequest';
import type { CueAnalysis } from '../../../src/text/cueAnalysis';
import {
  type EnglishResult,
  englishPhraseCandidates,
  englishSenses,
  type PhraseHit,
  posLabelZh,
} from '../../../src/text/englishLookup';
import { textRequests } from '../../../src/text/requests';
import type { Word } from '../../../src/text/words';
import type { WordCardData } from '../stores/study';
import type { WordDraft } from './buildWordCardData';

/**
 * Both fields null means the dictionary answered but has no such word. A failed request also gives
 * a null entry, but with its error set.
 */
export interface Found<Entry> {
  readonly entry: Entry | null;
  /** Why the dictionary could not be asked, in words for the learner. */
  readonly error: string | null;
}

/**
 * Takes a request already under way and turns its rejection into a value, so that callers need no
 * catch of their own. The warning goes to the console with the raw error, while the learner gets
 * only the friendly text.
 */
export async function askDictionary<Entry>(
  entry: Promise<Entry | null>,
  warning: string,
): Promise<Found<Entry>> {
  try {
    // Awaited inside the try, since otherwise a rejection would slip past the catch.
    return { entry: await entry, error: null };
  } catch (error) {
    console.warn(warning, error);
    return { entry: null, error: friendlyError(error) };
  }
}

async function findEnglish(surface: string, ask: AskService): Promise<EnglishResult | null> {
  // The request takes a list, so one word goes in and the first answer comes out; an empty answer
  // becomes null.
  const [found] = await ask(textRequests.lookUpEnglish, { words: [surface] });
  return found ?? null;
}

export const lookUpEnglish = ({ surface }: Word, ask: AskService): Promise<Found<EnglishResult>> =>
  askDictionary(findEnglish(surface, ask), '[Tessaline] 英语查词失败：');

/** The set phrases that a word of a line is part of. */
export async function findPhrases(
  { text, words }: CueAnalysis,
  word: Word,
  ask: AskService,
): Promise<readonly PhraseHit[]> {
  // Found by identity, so the word must be the very object from this line's list, not a copy.
  const phrases = englishPhraseCandidates(text, words, words.indexOf(word));
  if (phrases.length === 0) return [];
  try {
    return await ask(textRequests.lookUpPhrases, { phrases });
  } catch (error) {
    console.warn('[Tessaline] 英语短语查词失败，这次只显示单词：', error);
    // A failure here counts as no phrases, so the word's own result can still be shown.
    return [];
  }
}

/** The word right before, when nothing but a blank stands between. */
function wordBefore({ text, words }: CueAnalysis, word: Word): string | undefined {
  // For the first word the index is -1, which reads as undefined.
  const before = words[words.indexOf(word) - 1];
  // At least one blank must stand between: a hyphen, a comma or no gap at all gives undefined.
  return before && /^\s+$/.test(text.slice(before.end, word.start)) ? before.surface : undefined;
}

export function englishCardOf(
  line: CueAnalysis,
  word: Word,
  { entry: found, error }: Found<EnglishResult>,
): { readonly data: WordCardData; readonly draft: WordDraft } {
  // Without a headword, the clicked form in lower case stands in, so "Cats" becomes "cats".
  const lemma = found?.headword ?? word.surface.toLowerCase();
  const entry = found?.entry;
  const reading = entry?.p ?? '';
  const senses = entry ? englishSenses(entry, wordBefore(line, word)) : [];
  const data: WordCardData = {
    lemma,
    reading,
    pos: '',
    ...(entry && { posText: posLabelZh(entry) }),
    ...(entry?.b && entry.b !== lemma && { base: entry.b }),
    lang: 'en',
    langCode: 'en-US',
    entry: entry ? { kanji: [lemma], kana: [], pos: [], senses, common: true } : null,
    error,
    zh: [],
    hits: [],
    colors: {},
    saved: false,
  };
  // The draft takes just the first gloss of the first sense, or an empty string when nothing was
  // found.
  return { data, draft: { lemma, reading, pos: '', gloss: senses[0]?.[0] ?? '' } };
}

import type { ReferenceTime } from '../core/times';
import { isRecord } from '../outsideData/checks';
import { createSavedList } from './savedList';

export interface SavedWord {
  readonly id: string;
  /** The dictionary form; for a colloquial expression its text. */
  readonly lemma: string;
  /** Kana; for a colloquial expression what it stands for. */
  readonly reading?: string;
  readonly savedAt: string;
  readonly pos?: string;
  /** The first sense, its glosses joined by "; ". */
  readonly gloss?: string;
  /** Where the word was found. It stays on this machine. */
  readonly sentence?: string;
  /** `youtube`, `netflix`, `local`, or `web` for text outside an episode. */
  readonly platform?: string;
  readonly episodeId?: string;
  readonly episodeTitle?: string;
  readonly cueIndex?: number;
  /** Time of the line in the episode. */
  readonly ms?: ReferenceTime;
  /** Japanese when absent. */
  readonly lang?: string;
  readonly url?: string;
  /** Words saved by the browser extension have none. */
  readonly from?: string;
}

export const savedWordId = (lemma: string, reading: string): string => `${lemma}|${reading}`;

export const isSavedWord = (stored: unknown): stored is SavedWord =>
  isRecord(stored) &&
  [stored.id, stored.lemma, stored.savedAt].every((member) => typeof member === 'string');

/** The stored list itself, for whoever merges other devices' words into it. */
export const savedWords = createSavedList('saved', isSavedWord, 'sentence');

export const {
  list: listSavedWords,
  remove: removeSavedWord,
  follow: followSavedWords,
  watchGrowth: watchSavedWordCount,
  fillIn: backfillSavedSentences,
} = savedWords;

/** A word that is saved again moves to the top. */
export const saveWord = (
  word: Omit<SavedWord, 'id' | 'savedAt'>,
  now = new Date(),
): Promise<SavedWord> =>
  savedWords.save({
    ...word,
    id: savedWordId(word.lemma, word.reading ?? ''),
    savedAt: now.toISOString(),
  });

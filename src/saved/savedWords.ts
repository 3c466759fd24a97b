import { isTextEpisode } from '../core/episode';
import type { ReferenceTime } from '../core/times';
import { isNumber, isRecord, isText, optional } from '../outsideData/checks';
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
  /** The Chinese on the card that it was saved from: what it means in its sentence. */
  readonly chinese?: string;
  /** As that card wrote it, where the lemma is written otherwise: Monday. */
  readonly written?: string;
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

/** What a card knows of its word. */
export type WordOnCard = Pick<SavedWord, 'lemma' | 'reading' | 'lang'>;

/**
 * Whether a saved word is the one on a card. The reading tells Japanese words apart, but English is said
 * as the dictionary has it today, and "read" in two ways, while an id keeps the sound that it began with.
 */
export const isWordOnCard = (saved: SavedWord, { lemma, reading = '', lang }: WordOnCard) =>
  lang === 'en'
    ? saved.lang === lang && saved.lemma === lemma
    : saved.id === savedWordId(lemma, reading);

export const isSavedWord = (stored: unknown): stored is SavedWord =>
  isRecord(stored) &&
  [stored.id, stored.lemma, stored.savedAt].every((member) => typeof member === 'string');

const TEXTS: readonly (keyof SavedWord)[] = [
  ...(['reading', 'pos', 'gloss', 'chinese', 'written', 'sentence', 'lang'] as const),
  ...(['platform', 'episodeId', 'episodeTitle', 'url', 'from'] as const),
];
const NUMBERS: readonly (keyof SavedWord)[] = ['cueIndex', 'ms'];

/** The word for people to read. */
export const headOf = ({ lemma, written }: Pick<SavedWord, 'lemma' | 'written'>): string =>
  written || lemma;

/** When its sentence is said, in milliseconds. Texts have no such time. */
export const heardAt = ({ ms, episodeId = '' }: Pick<SavedWord, 'ms' | 'episodeId'>) =>
  ms !== undefined && ms >= 0 && !isTextEpisode(episodeId) ? ms : undefined;

/** Other versions and devices may have written anything beside the word itself. */
function withoutUnfit(word: SavedWord): SavedWord {
  const unfit = [
    ...TEXTS.filter((name) => !optional(isText)(word[name])),
    ...NUMBERS.filter((name) => !optional(isNumber)(word[name])),
  ];
  return unfit.length === 0
    ? word
    : { ...word, ...Object.fromEntries(unfit.map((name) => [name, undefined])) };
}

/** The stored list itself, for whoever merges other devices' words into it. */
export const savedWords = createSavedList('saved', isSavedWord, 'sentence', withoutUnfit);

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

/** Takes the word on a card off the list, also where it stands there more than once. */
export const removeWordOnCard = (word: WordOnCard): Promise<void> =>
  savedWords.inTurn(async () => {
    const found = (await savedWords.read()).filter((saved) => isWordOnCard(saved, word));
    if (found.length > 0) await savedWords.edit({ remove: found.map(({ id }) => id) });
  });

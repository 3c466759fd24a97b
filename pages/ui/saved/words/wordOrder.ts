import { headOf, type SavedWord } from '../../../../src/saved';
import type { WordPoints } from './wordPoints';

export type WordFilter = 'all' | 'word' | 'point';
export type WordOrder = 'time' | 'kana';

export interface WordChoice {
  readonly filter: WordFilter;
  readonly order: WordOrder;
}

/** What it is looked up by. Beside other words than Japanese ones stand phonetic letters. */
export const soundOf = (word: SavedWord): string =>
  ((word.lang ?? 'ja') === 'ja' && word.reading) || headOf(word);

/** The saved words that are shown, in the order that the learner chose. They come with the newest first. */
export function chooseWords(
  words: readonly SavedWord[],
  points: WordPoints,
  { filter, order }: WordChoice,
): readonly SavedWord[] {
  const chosen =
    filter === 'all' ? words : words.filter(({ id }) => points.has(id) === (filter === 'point'));
  if (order === 'time') return chosen;
  const kana = new Intl.Collator('ja');
  return chosen.toSorted((a, b) => kana.compare(soundOf(a), soundOf(b)));
}

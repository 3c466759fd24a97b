/** A word that goes wrong in dictation. */
export interface TrickyWord {
  readonly word: string;
  readonly reading: string;
  readonly lemma: string | null;
  readonly pos: string | null;
  readonly kind: string;
  /** How often it went wrong. */
  readonly count: number;
}

/** How many are known. */
export const MOST_TRICKY_WORDS = 100;
/** How many of them one review of an episode looks for. */
const MOST_OF_REVIEW = 40;

/** What went wrong with a word on one day. */
interface Trouble extends Omit<TrickyWord, 'count'> {
  readonly errors: number;
  readonly peeks: number;
  readonly giveUps: number;
}

/** The worst first. */
export function trickyWordsOf(troubles: readonly Trouble[], most: number): readonly TrickyWord[] {
  const words = new Map<string, TrickyWord>();
  for (const { word, reading, lemma, pos, kind, errors, peeks, giveUps } of troubles) {
    const key = JSON.stringify([word, reading, lemma, pos, kind]);
    const count = (words.get(key)?.count ?? 0) + errors + peeks + giveUps;
    if (count > 0) words.set(key, { word, reading, lemma, pos, kind, count });
  }
  return [...words.values()].sort((one, other) => other.count - one.count).slice(0, most);
}

/** Particles, endings and signs are everywhere. */
const SMALL_PARTS = /^(?:助詞|助動詞|記号)/; // no-i18n: names of the analyser
const SINGLE_KANA = /^[ぁ-ゖァ-ヺー]$/;

/** The words worth another try, those that go wrong most first. */
export function wordsToReview(words: readonly TrickyWord[]): readonly TrickyWord[] {
  const collator = new Intl.Collator('ja');
  return words
    .filter(({ word, pos, count }) => {
      const least = SINGLE_KANA.test(word) ? 2 : 1;
      return count >= least && !SMALL_PARTS.test(pos ?? '');
    })
    .sort((a, b) => b.count - a.count || collator.compare(a.word, b.word))
    .slice(0, MOST_OF_REVIEW);
}

import type { WeakWord } from '../../../src/practice/requests';
import type { CueAnalysis } from '../../../src/text/cueAnalysis';

const MOST_WORDS = 40;
/** Particles, endings and signs are everywhere. */
const SMALL_PARTS = /^(?:助詞|助動詞|記号)/; // no-i18n: names of the analyser
const SINGLE_KANA = /^[ぁ-ゖァ-ヺー]$/;

/** The words worth another try, those that go wrong most first. */
export function chooseWeakWords(words: readonly WeakWord[]): readonly WeakWord[] {
  const collator = new Intl.Collator('ja');
  return words
    .filter(({ word, pos, count }) => {
      const least = SINGLE_KANA.test(word) ? 2 : 1;
      return count >= least && !SMALL_PARTS.test(pos ?? '');
    })
    .sort((a, b) => b.count - a.count || collator.compare(a.word, b.word))
    .slice(0, MOST_WORDS);
}

/** The lines in which one of the words is said, by their index. */
export function cuesWithWeakWords(
  cues: readonly CueAnalysis[],
  weak: readonly WeakWord[],
): ReadonlySet<number> {
  const wanted = new Set(weak.flatMap(({ word, reading, lemma }) => [word, reading, lemma]));
  wanted.delete('');
  const isWanted = (text: string | null) => text !== null && wanted.has(text);
  const found = cues.map(
    ({ words, blocks }) =>
      words.some(({ surface, lemma, reading }) => [surface, lemma, reading].some(isWanted)) ||
      blocks.some(({ top, bottom }) => isWanted(top) || isWanted(bottom)),
  );
  return new Set(found.flatMap((isFound, index) => (isFound ? [index] : [])));
}

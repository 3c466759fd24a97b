import { MOST_WEAK_WORDS_OF_REVIEW } from '../../../src/practice/mostWeakWords';
import { practiceRequests, type WeakWord } from '../../../src/practice/requests';
import type { CueAnalysis } from '../../../src/text/cueAnalysis';

/** Particles, endings and signs are everywhere. */
const SMALL_PARTS = /^(?:助詞|助動詞|記号)/; // no-i18n: names of the analyser
const SINGLE_KANA = /^[ぁ-ゖァ-ヺー]$/;

/** The words worth another try, those that go wrong most first. */
function chooseWeakWords(words: readonly WeakWord[]): readonly WeakWord[] {
  const collator = new Intl.Collator('ja');
  return words
    .filter(({ word, pos, count }) => {
      const least = SINGLE_KANA.test(word) ? 2 : 1;
      return count >= least && !SMALL_PARTS.test(pos ?? '');
    })
    .sort((a, b) => b.count - a.count || collator.compare(a.word, b.word))
    .slice(0, MOST_WEAK_WORDS_OF_REVIEW);
}

/** The lines in which one of the words is said, by their index. */
function cuesWithWeakWords(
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

/** The lines to review, by their index; or why there are none, for the learner. */
export async function findReviewLines(
  cues: readonly CueAnalysis[],
): Promise<ReadonlySet<number> | string> {
  try {
    const weak = chooseWeakWords(await practiceRequests.weakWords());
    if (weak.length === 0) return '还没有易错词：先用听写练几句';
    const found = cuesWithWeakWords(cues, weak);
    return found.size > 0 ? found : '这一集没有你易错的词';
  } catch (error) {
    console.warn('[Tessaline] 易错点读不到：', error);
    return '易错点还没读出来，稍后再试';
  }
}

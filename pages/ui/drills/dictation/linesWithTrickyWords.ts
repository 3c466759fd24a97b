import { practiceRequests } from '../../../../src/practice/requests';
import { type TrickyWord, wordsToReview } from '../../../../src/practice/trickyWords';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';

/** The lines in which one of the words is said, by their index. */
function cuesWithTrickyWords(
  cues: readonly CueAnalysis[],
  weak: readonly TrickyWord[],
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
    const weak = wordsToReview(await practiceRequests.trickyWords());
    if (weak.length === 0) return '还没有易错词：先用听写练几句';
    const found = cuesWithTrickyWords(cues, weak);
    return found.size > 0 ? found : '这一集没有你易错的词';
  } catch (error) {
    console.warn('[Tessaline] 易错点读不到：', error);
    return '易错点还没读出来，稍后再试';
  }
}

// A sentence that runs over several cues is polite when its last verb is.
import type { Episode } from '../../core/episode';
import type { CueAnalysis } from '../cueAnalysis';
import { continuesSentence, type StyleTag } from '../rules';

const PLAIN = 'futsu';
const POLITE = 'teinei';
/** Longer silence ends the sentence. */
const POLITE_GAP_MS = 1000;
const POLITE_LOOKAHEAD = 3;

const tagOf = ({ styles }: CueAnalysis, tag: string): StyleTag | undefined =>
  styles.find((style) => style.tag === tag);

/** Lines made by a machine as it listens have no sentences to follow. */
export const hasWholeSentences = ({ platform, primary: { kind } }: Episode): boolean =>
  platform === 'netflix' || platform === 'local' || (kind !== undefined && kind !== 'asr');

/**
 * A cue whose sentence goes on takes the style of the sentence's end instead of looking plain.
 * Without `canLookAhead` it only loses its plain style.
 */
export function carryPolitenessStyle(
  analyses: readonly CueAnalysis[],
  { primary: { cues } }: Episode,
  canLookAhead: boolean,
): readonly CueAnalysis[] {
  const isCloseToNext = (index: number) => {
    const [cue, next] = [cues[index], cues[index + 1]];
    return cue !== undefined && next !== undefined && next.begin - cue.end <= POLITE_GAP_MS;
  };
  const goesOn = ({ tokens, text }: CueAnalysis) => continuesSentence(tokens, text);

  function sentenceEnd(from: number): CueAnalysis | undefined {
    for (let index = from + 1; index <= from + POLITE_LOOKAHEAD; index++) {
      const analysis = analyses[index];
      if (!analysis || !goesOn(analysis)) return analysis;
      if (!isCloseToNext(index)) return undefined;
    }
    return undefined;
  }

  return analyses.map((analysis, index) => {
    if (!tagOf(analysis, PLAIN) || !isCloseToNext(index) || !goesOn(analysis)) return analysis;
    const end = canLookAhead ? sentenceEnd(index) : undefined;
    if (end && tagOf(end, PLAIN)) return analysis;
    const polite = end && tagOf(end, POLITE);
    const carried: readonly StyleTag[] = polite ? [{ ...polite, via: 'next' }] : [];
    const styles = analysis.styles.flatMap((style) => (style.tag === PLAIN ? carried : [style]));
    return { ...analysis, styles };
  });
}

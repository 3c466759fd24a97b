import { type ClipDrill, clipDrillTargets } from '../../drills';
import { type CvLine, sentencesOf, textOfBlocks } from '../convertedLine';

export interface SentenceToType {
  readonly text: string;
  readonly target: ClipDrill['targets'][number];
}

/** What there is to type in these lines; bare punctuation is nothing. */
export const sentencesToType = (lines: readonly CvLine[]): readonly SentenceToType[] =>
  lines
    .flatMap(sentencesOf)
    .flatMap((sentence) =>
      clipDrillTargets(sentence).map((target) => ({ text: textOfBlocks(sentence), target })),
    );

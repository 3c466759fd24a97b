import type { ConvertedLine } from '../../../src/text/conversion';
import type { CueAnalysis } from '../../../src/text/cueAnalysis';
import { blockWeight } from '../../../src/text/speakingTime';
import { sentenceBlocks } from '../drills';

/** A line of any text, with its words and their readings. */
export type CvLine = ConvertedLine;

/** The line as renderers want it: such a text has no expressions marked. */
export const analysisOf = ({ text, words, blocks }: CvLine): CueAnalysis => ({
  text,
  words,
  blocks,
  weights: blocks.map(blockWeight),
  hits: [],
  subtext: [],
  styles: [],
  tokens: [],
});

export const hasWords = ({ blocks }: CvLine): boolean =>
  blocks.some(({ kind }) => kind !== 'punct');

/** What the line's blocks say: of a sentence, its own part of the line. */
export const textOfBlocks = ({ text, blocks }: CvLine): string =>
  text.slice(blocks[0]?.start ?? 0, blocks.at(-1)?.end ?? 0).trim();

/** Each sentence keeps the line's text and words, and has only its own blocks. */
export const sentencesOf = (line: CvLine): readonly CvLine[] =>
  sentenceBlocks(line.blocks).map((blocks) => ({ ...line, blocks }));

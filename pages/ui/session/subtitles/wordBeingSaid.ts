// Which part of a line is being said. Times are in milliseconds of the media.
import type { Cue } from '../../../../src/core/cue';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import {
  charGroupTimes,
  groupAtTime,
  groupAtTimeByWeight,
  groupTimes,
  lastWordBlock,
} from '../../../../src/text/speakingTime';

/** The eye is ahead of the ear. */
const LEAD_MS = 110;

/** The block to light; -1 for none. */
export function spokenBlockAt(
  time: number,
  cue: Cue,
  { blocks, weights }: CueAnalysis,
  msPerMora: number,
): number {
  const at = time > cue.end ? time : Math.min(time + LEAD_MS, cue.end);
  const last = lastWordBlock(blocks);
  return (
    groupAtTime(at, cue, blocks, last) ??
    groupAtTimeByWeight(at, cue, weights, msPerMora, true, last)
  );
}

/** When each block begins. */
export const blockStarts = (
  cue: Cue,
  { blocks, weights }: CueAnalysis,
  msPerMora: number,
): readonly number[] =>
  (charGroupTimes(cue, blocks) ?? groupTimes(cue, weights, msPerMora)).slice(0, -1);

import type { Cue } from '../../../../src/core/cue';
import { cueAfterAt, cueBeforeAt, lastCueBegunBy } from '../../../../src/core/cueAtTime';
import type { SubtitleTime } from '../../../../src/core/times';

// `current` is the index of the line that is on; -1 between two lines.

/** Of lines that begin together the last one is played, so the way back leads past all of them. */
export function previousLine(cues: readonly Cue[], current: number, now: SubtitleTime): number {
  const line = cues[current];
  return line ? lastCueBegunBy(cues, line.begin - 1) : cueBeforeAt(cues, now);
}

export const nextLine = (cues: readonly Cue[], current: number, now: SubtitleTime): number =>
  current < 0 ? cueAfterAt(cues, now) : current + 1;

import type { Cue } from '../../../../src/core/cue';
import { lastCueBegunBy } from '../../../../src/core/cueAtTime';
import type { SubtitleTime } from '../../../../src/core/times';

/** A line goes away where nobody speaks for so long. */
const SILENCE_MS = 500;

/** Whether nothing is said for long enough to hide the line. */
export function inSilence(cues: readonly Cue[], time: SubtitleTime): boolean {
  const index = lastCueBegunBy(cues, time);
  const lastEnd = cues[index]?.end ?? 0;
  if (index >= 0 && time < lastEnd) return false;
  const next = cues[index + 1];
  return !next || next.begin - lastEnd >= SILENCE_MS;
}

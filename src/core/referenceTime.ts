// A transcript made on another copy of the recording keeps that copy's time line in `Cue.ref`.
import type { Cue } from './cue';
import { lastCueBegunBy } from './cueAtTime';
import type { ReferenceTime, SubtitleTime } from './times';

type TimedCue = Pick<Cue, 'begin' | 'ref'>;

export const refTimeOf = ({ begin, ref }: TimedCue): ReferenceTime => ref ?? Number(begin);

const isRetimed = (cues: readonly TimedCue[]) => cues.some((cue) => refTimeOf(cue) !== cue.begin);

/** A time of the subtitles in the standard recording. */
export function toRefTime(cues: readonly TimedCue[], time: SubtitleTime): ReferenceTime {
  const cue = cues[Math.max(lastCueBegunBy(cues, time), 0)];
  if (!cue || !isRetimed(cues)) return Number(time);
  return Math.max(0, Math.round(time - cue.begin + refTimeOf(cue)));
}

/** The way back. */
export function fromRefTime(cues: readonly TimedCue[], refTime: ReferenceTime): SubtitleTime {
  const cue = cues.findLast((each) => refTimeOf(each) <= refTime) ?? cues[0];
  if (!cue || !isRetimed(cues)) return Number(refTime);
  return Math.max(0, Math.round(refTime - refTimeOf(cue) + cue.begin));
}

// A transcript made on another copy of the recording keeps that copy's time line in `Cue.ref`.
import type { Cue } from './cue';
import { lastCueBegunBy } from './cueSearch';

type TimedCue = Pick<Cue, 'begin' | 'ref'>;

export const refTimeOf = ({ begin, ref = begin }: TimedCue): number => ref;

const isRetimed = (cues: readonly TimedCue[]) => cues.some((cue) => refTimeOf(cue) !== cue.begin);

/** A time of the media that plays, in the standard recording. Both in milliseconds. */
export function toRefTime(cues: readonly TimedCue[], time: number): number {
  const cue = cues[Math.max(lastCueBegunBy(cues, time), 0)];
  if (!cue || !isRetimed(cues)) return time;
  return Math.max(0, Math.round(time - cue.begin + refTimeOf(cue)));
}

/** The way back. */
export function fromRefTime(cues: readonly TimedCue[], refTime: number): number {
  const cue = cues.findLast((each) => refTimeOf(each) <= refTime) ?? cues[0];
  if (!cue || !isRetimed(cues)) return refTime;
  return Math.max(0, Math.round(refTime - refTimeOf(cue) + cue.begin));
}

// Cues are sorted by `begin`; times are in milliseconds. Where no cue fits, the answer is -1.
import type { Cue } from './cue';
import type { SubtitleTime } from './times';

/** A translation belongs to a line when they share this much time, or half of its own. */
const SHARED_MS = 200;

/** The last cue that has begun, whether or not it is over. */
export function lastCueBegunBy(cues: readonly Pick<Cue, 'begin'>[], time: SubtitleTime): number {
  let [low, high] = [0, cues.length];
  while (low < high) {
    const middle = (low + high) >>> 1;
    if ((cues[middle]?.begin ?? 0) <= time) low = middle + 1;
    else high = middle;
  }
  return low - 1;
}

/** The cue that is shown now; none in the gap between two. */
export function cueIndexAt(cues: readonly Cue[], time: SubtitleTime): number {
  const index = lastCueBegunBy(cues, time);
  return time < (cues[index]?.end ?? time) ? index : -1;
}

export const cueBeforeAt = (cues: readonly Cue[], time: SubtitleTime): number =>
  Math.max(lastCueBegunBy(cues, time) - 1, -1);

export function cueAfterAt(cues: readonly Cue[], time: SubtitleTime): number {
  const next = lastCueBegunBy(cues, time) + 1;
  return next < cues.length ? next : -1;
}

/** The cue that shares most time with a span: it pairs a translation with its line. */
export function overlappingCue(
  cues: readonly Cue[],
  begin: SubtitleTime,
  end: SubtitleTime,
): number {
  let [best, most] = [-1, 0];
  for (let index = lastCueBegunBy(cues, end - 1); index >= 0; index--) {
    const cue = cues[index] as Cue;
    const shared = Math.min(end, cue.end) - Math.max(begin, cue.begin);
    if (shared > most) [best, most] = [index, shared];
  }
  return most >= Math.min(SHARED_MS, (end - begin) / 2) ? best : -1;
}

interface Span {
  readonly start: number;
  /** Exclusive. */
  readonly end: number;
}

export const overlappingIndexes = (spans: readonly Span[], span: Span): readonly number[] =>
  spans.flatMap(({ start, end }, index) => (start < span.end && span.start < end ? index : []));

// Cues are sorted by `begin`; times are in milliseconds. Where no cue fits, the answer is -1.
import type { Cue } from './cue';
import type { SubtitleTime } from './times';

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

interface Span {
  readonly start: number;
  /** Exclusive. */
  readonly end: number;
}

export const overlappingIndexes = (spans: readonly Span[], span: Span): readonly number[] =>
  spans.flatMap(({ start, end }, index) => (start < span.end && span.start < end ? index : []));

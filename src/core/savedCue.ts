import type { Cue } from './cue';
import { refTimeOf } from './referenceTime';
import type { ReferenceTime } from './times';

/** Times that differ by less are the same line's. */
const SAME_MS = 50;
/** How far a line can have moved that still has its number. */
const MOVED_MS = 2000;

/** Where a line was when it was saved. */
export interface SavedSpot {
  /** Index of its cue; -1 when it isn't known. */
  readonly index: number;
  readonly begin: ReferenceTime;
}

/** Finds a saved line again in subtitles that may have changed since; -1 when it is gone. */
export function findSavedCue(cues: readonly Cue[], { index, begin }: SavedSpot): number {
  const distanceOf = (cue: Cue | undefined) =>
    cue ? Math.abs(refTimeOf(cue) - begin) : Number.POSITIVE_INFINITY;
  let nearest = -1;
  for (const [at, cue] of cues.entries()) {
    const distance = distanceOf(cue);
    if (distance > SAME_MS) continue;
    const isNearer = distance < distanceOf(cues[nearest]);
    if (isNearer || (at === index && distance === distanceOf(cues[nearest]))) nearest = at;
  }
  if (nearest >= 0) return nearest;
  return distanceOf(cues[index]) <= MOVED_MS ? index : -1;
}

/** The line in one piece. */
export const cueSentence = ({ text }: Pick<Cue, 'text'>): string => text.replaceAll('\n', ' ');

// Where something that was played before goes on.
import { isAtEnd } from './countsAsFinished';

/** Where to go on; from the start when only the end is left. */
export const resumePosition = (position: number, length?: number | null): number =>
  isAtEnd(position, length) ? 0 : position;

/** Whether another machine came to a place. Both are in seconds, and travel in whole ones. */
export const isElsewhere = (storedSec: number, ownSec: number): boolean =>
  Math.abs(storedSec - ownSec) > 1;

/**
 * Where a paused item is to go on, in seconds, because the learner has gone on with it on another
 * machine. Null where they haven't, and where they finished it there or marked it unread: then there
 * is no place to go on at, and this machine keeps its own.
 */
export function positionElsewhere(
  stored: { readonly positionSec: number; readonly durationSec: number | null },
  ownSec: number,
): number | null {
  const { positionSec, durationSec } = stored;
  if (!isElsewhere(positionSec, ownSec)) return null;
  return resumePosition(positionSec, durationSec) || null;
}

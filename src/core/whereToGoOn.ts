// Where something that was played before goes on. All is in seconds, of articles in their lines.
import { isAtEnd } from './countsAsFinished';

/** Where to go on; from the start when only the end is left. */
export const resumePosition = (positionSec: number, lengthSec?: number | null): number =>
  isAtEnd(positionSec, lengthSec) ? 0 : positionSec;

/** Whether another machine came to a place. They travel in whole seconds. */
export const isElsewhere = (storedSec: number, ownSec: number): boolean =>
  Math.abs(storedSec - ownSec) > 1;

/**
 * Where a paused item is to go on because the learner has gone on with it on another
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

// How far something was played, and from where on that is all of it. Times and lengths are in one unit,
// whichever the caller has.
import type { SubtitleTime } from './times';

const isKnown = (length: number | null | undefined): length is number =>
  length !== null && length !== undefined && Number.isFinite(length) && length > 0;

/** From here on an episode counts as finished, and whatever is played again begins anew. */
const END_SHARE = 0.95;
/** The same for films, which end with their credits. */
const CREDITS_SHARE = 0.9;

export const isAtEnd = (position: number, length: number | null | undefined): boolean =>
  isKnown(length) && position >= length * END_SHARE;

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

const LOOK_MS = 60_000;

/**
 * Whether the learner only looks a line up: so near to it, what plays says nothing of how far they
 * have come. `line` is null where none was looked up.
 */
export const isLookAt = (line: SubtitleTime | null, now: SubtitleTime): boolean =>
  line !== null && Math.abs(now - line) < LOOK_MS;

/** Whether a film was watched. */
export const isFinishedAt = (
  position: number,
  length: number | null | undefined,
  hasEnded: boolean,
): boolean => hasEnded || (isKnown(length) && position >= length * CREDITS_SHARE);

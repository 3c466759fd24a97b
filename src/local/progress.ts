// How far a film was watched. Times and lengths are in one unit, whichever the caller has.
import type { SubtitleTime } from '../core/times';

const isKnown = (length: number | null | undefined): length is number =>
  length !== null && length !== undefined && Number.isFinite(length) && length > 0;

/** Where to go on; from the start when only the end is left. */
export const resumePosition = (position: number, length?: number | null): number =>
  isKnown(length) && position >= length * 0.95 ? 0 : position;

const LOOK_MS = 60_000;

/**
 * Whether the learner only looks a line up: so near to it, what plays says nothing of how far they
 * have come. `line` is null where none was looked up.
 */
export const isLookAt = (line: SubtitleTime | null, now: SubtitleTime): boolean =>
  line !== null && Math.abs(now - line) < LOOK_MS;

/** Whether nothing but the credits is left. */
export const isFinishedAt = (
  position: number,
  length: number | null | undefined,
  hasEnded: boolean,
): boolean => hasEnded || (isKnown(length) && position >= length * 0.9);

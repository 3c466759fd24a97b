// How far a film was watched. Times and lengths are in one unit, whichever the caller has.

const isKnown = (length: number | null | undefined): length is number =>
  length !== null && length !== undefined && Number.isFinite(length) && length > 0;

/** Where to go on; from the start when only the end is left. */
export const resumePosition = (position: number, length?: number | null): number =>
  isKnown(length) && position >= length * 0.95 ? 0 : position;

/** Whether nothing but the credits is left. */
export const isFinishedAt = (
  position: number,
  length: number | null | undefined,
  hasEnded: boolean,
): boolean => hasEnded || (isKnown(length) && position >= length * 0.9);

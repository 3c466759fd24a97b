// From where on something counts as played to its end. Times and lengths are in one unit, whichever the
// caller has.

const isKnown = (length: number | null | undefined): length is number =>
  length !== null && length !== undefined && Number.isFinite(length) && length > 0;

/** From here on an episode counts as finished, and whatever is played again begins anew. */
const END_SHARE = 0.95;
/** The same for films, which end with their credits. */
const CREDITS_SHARE = 0.9;

export const isAtEnd = (position: number, length: number | null | undefined): boolean =>
  isKnown(length) && position >= length * END_SHARE;

/** Whether a film was watched. */
export const isFinishedAt = (
  position: number,
  length: number | null | undefined,
  hasEnded: boolean,
): boolean => hasEnded || (isKnown(length) && position >= length * CREDITS_SHARE);

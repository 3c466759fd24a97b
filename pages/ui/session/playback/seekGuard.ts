import type { Cue } from '../../../../src/core/cue';

/** A player that has not carried out a seek by then never will. */
export const SEEK_SETTLE_MS = 1500;
/** A seek after an unfinished one has arrived when it is at most this far into its line. */
const CHAIN_REACH_MS = 300;
/** This near to its begin a line is as good as played from there. */
const AT_BEGIN_MS = 50;

export const isWithin = (cue: Cue | undefined, time: number): boolean =>
  cue !== undefined && time >= cue.begin && time < cue.end;

/** Players answer late: until a seek shows, their time is still the old one. */
export interface SeekGuard {
  /** How long the line is that plays from there. */
  readonly lineMs: number;
  /** Whether the player has arrived, or will not any more. */
  isOver(time: number, clock: number): boolean;
}

/** Nothing when the player is there already. Times are those before and after the seek. */
export function guardSeek(
  target: Cue,
  seek: {
    readonly before: number;
    readonly after: number;
    readonly clock: number;
    /** The target's time was playing already, perhaps for a line that overlaps it. */
    readonly wasWithin: boolean;
    /** The seek before it is not finished either. */
    readonly isChained: boolean;
  },
): SeekGuard | undefined {
  let latest = seek.before;

  function hasArrived(time: number): boolean {
    if (seek.isChained) return isWithin(target, time) && time <= target.begin + CHAIN_REACH_MS;
    if (!seek.wasWithin) return isWithin(target, time);
    return time < latest || (isWithin(target, time) && time <= target.begin + AT_BEGIN_MS);
  }

  if (!seek.isChained && hasArrived(seek.after)) return undefined;
  return {
    lineMs: target.end - target.begin,
    isOver(time, clock) {
      if (hasArrived(time) || clock >= seek.clock + SEEK_SETTLE_MS) return true;
      latest = time;
      return false;
    },
  };
}

/** The same for a seek to a time between two lines. */
export function guardTime(target: number, now: number, clock: number): SeekGuard | undefined {
  const isThere = (time: number) => Math.abs(time - target) <= AT_BEGIN_MS;
  if (isThere(now)) return undefined;
  return {
    lineMs: Number.POSITIVE_INFINITY,
    isOver: (time, later) => isThere(time) || later >= clock + SEEK_SETTLE_MS,
  };
}

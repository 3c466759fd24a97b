/**
 * Whether a pause of `lengthMs` that ends at `end` is still on. If more than its whole length is left,
 * the clock was ahead when it began and has been set back since: then it is over.
 */
export const isPauseOn = (end: number, lengthMs: number, now: number): boolean =>
  end > now && end - now <= lengthMs;

/** A time in which something is left alone that does not work now. */
export interface Pause {
  start(): void;
  end(): void;
  isOn(): boolean;
}

export function createPause(lengthMs: number, now: () => number): Pause {
  let end = 0;
  return {
    start() {
      end = now() + lengthMs;
    },
    end() {
      end = 0;
    },
    isOn: () => isPauseOn(end, lengthMs, now()),
  };
}

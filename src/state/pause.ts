/**
 * Whether a pause until `end` lasts, which was made for so long. One that would take longer was
 * noted while the clock was ahead.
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

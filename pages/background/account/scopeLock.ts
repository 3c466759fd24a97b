import { createSerialQueue, type SerialQueue } from '../../../src/state/serialQueue';

/** Lets one change of the open data happen at a time, and tells others to keep off meanwhile. */
export interface ScopeLock {
  /** For whatever opens other data. */
  readonly run: SerialQueue;
  /** For work on data that is not open. */
  readonly serial: SerialQueue;
  /** Settles once nothing runs or waits. Never ask for it inside a task. */
  idle(): Promise<void>;
  held(): boolean;
  /** Held, or until a moment ago: changes that arrive now are not the user's. */
  quiet(): boolean;
}

const QUIET_MS = 1000;

/** `boot` goes first. */
export function createScopeLock(boot: () => Promise<void>, now: () => number): ScopeLock {
  const serial = createSerialQueue();
  let isHeld = false;
  let releasedAt = Number.NEGATIVE_INFINITY;

  const run: SerialQueue = (task) =>
    serial(async () => {
      isHeld = true;
      try {
        return await task();
      } finally {
        isHeld = false;
        releasedAt = now();
      }
    });

  void run(boot).catch(() => undefined);
  return {
    run,
    serial,
    idle: () => serial(() => undefined),
    held: () => isHeld,
    quiet: () => isHeld || Math.abs(now() - releasedAt) < QUIET_MS,
  };
}

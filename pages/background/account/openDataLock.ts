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
}

/** `boot` goes first. */
export function createScopeLock(boot: () => Promise<void>): ScopeLock {
  const serial = createSerialQueue();
  let isHeld = false;

  const run: SerialQueue = (task) =>
    serial(async () => {
      isHeld = true;
      try {
        return await task();
      } finally {
        isHeld = false;
      }
    });

  void run(boot).catch(() => undefined);
  return {
    run,
    serial,
    idle: () => serial(() => undefined),
    held: () => isHeld,
  };
}

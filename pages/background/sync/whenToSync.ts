import { CHANGE_SENT_AFTER_MS, FIRST_RETRY_MS, LONGEST_RETRY_MS } from './syncTimes';

/** Decides when the sync runs: soon after a change, at once when asked, and again after a failure. */
export interface SyncRunner {
  /** Settles when the run has ended, or the one under way. Never fails. */
  now(): Promise<void>;
  /** A short delay puts off an earlier request; a long one never does. */
  request(delayMs?: number): void;
  /** How many runs in a row have failed. */
  failures(): number;
}

export interface Timers {
  readonly now: () => number;
  readonly set: (run: () => void, delayMs: number) => unknown;
  readonly clear: (timer: unknown) => void;
}

const pageTimers: Timers = {
  now: Date.now,
  set: (run, delayMs) => setTimeout(run, delayMs),
  clear: (timer) => clearTimeout(timer as number | undefined),
};

export function createSyncRunner(
  job: () => Promise<unknown>,
  timers: Timers = pageTimers,
): SyncRunner {
  let failures = 0;
  let running: Promise<void> | undefined;
  let isWantedAgain = false;
  let pending: { readonly timer: unknown; readonly due: number } | undefined;
  let retry: unknown;

  async function start() {
    timers.clear(retry);
    try {
      await job();
      failures = 0;
    } catch {
      // The job itself has told the user.
      failures++;
      const delay = Math.min(FIRST_RETRY_MS * 2 ** (failures - 1), LONGEST_RETRY_MS);
      retry = timers.set(() => void now(), delay);
    }
  }

  function now(): Promise<void> {
    if (pending) timers.clear(pending.timer);
    pending = undefined;
    if (running) {
      isWantedAgain = true;
      return running;
    }
    running = start().finally(() => {
      running = undefined;
      if (isWantedAgain) void now();
    });
    isWantedAgain = false;
    return running;
  }

  return {
    now,
    request(delayMs = CHANGE_SENT_AFTER_MS) {
      const due = timers.now() + delayMs;
      if (pending && delayMs > CHANGE_SENT_AFTER_MS && due >= pending.due) return;
      if (pending) timers.clear(pending.timer);
      pending = { due, timer: timers.set(() => void now(), delayMs) };
    },
    failures: () => failures,
  };
}

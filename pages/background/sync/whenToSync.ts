// When this machine and the account are compared, and how long that may take.

/** How often this machine and the account are compared while nothing changes here. */
export const COMPARED_EVERY_MINUTES = 5;

/** How soon a change is sent. Several in this time go together. */
const CHANGE_SENT_AFTER_MS = 2000;

/** After each failure twice as long, up to the longest. */
const FIRST_RETRY_MS = 5000;
const LONGEST_RETRY_MS = 1_800_000;

/** Without an end, one lost answer would stop every later sync. */
export const SERVER_TAKES_MS = 120_000;
/** What is only read begins to come sooner, or not at all. */
export const SERVER_BEGINS_WITHIN_MS = 30_000;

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

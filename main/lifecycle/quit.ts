import type { App, Session } from 'electron';

/** Whether the application ends when its window is closed. */
export const ENDS_WITH_ITS_WINDOW = true;

const FLUSH_MS = 1_000;

export interface QuitSequence {
  /** From the first wish to quit on. */
  isQuitting(): boolean;
}

/**
 * Quits in two rounds: the first one stops the work and saves what the pages keep, the second one
 * lets the windows go, closes the stores and ends the process.
 */
export function createQuitSequence(deps: {
  readonly app: App;
  readonly stopWork: () => void | Promise<void>;
  readonly flushStorage: () => Promise<void>;
  readonly closeStores: () => void;
  /** Whether the engine's own shut-down may be skipped. */
  readonly canExitFast: () => boolean;
}): QuitSequence {
  const { app } = deps;
  let canQuit = false;
  let cleanUp: NodeJS.Timeout | undefined;

  app.on('before-quit', (event) => {
    if (canQuit) return;
    event.preventDefault();
    // Once: when the work stops, the last window goes, and asks to quit again.
    cleanUp ??= setTimeout(async () => {
      try {
        await deps.stopWork();
        if (app.isReady()) await deps.flushStorage();
      } finally {
        canQuit = true;
        app.quit();
      }
    }, 0);
  });

  app.on('will-quit', () => {
    try {
      deps.closeStores();
    } finally {
      app.releaseSingleInstanceLock();
      // Registered this late, it comes after an updater that installs on quit.
      if (deps.canExitFast()) app.once('quit', () => process.exit(0));
    }
  });

  return { isQuitting: () => canQuit || cleanUp !== undefined };
}

/** Writes what the pages keep in the browser engine, within a second; failures are ignored. */
export async function flushStorage(sessions: readonly Session[]): Promise<void> {
  for (const session of sessions) session.flushStorageData();
  const cookies = Promise.allSettled(sessions.map((session) => session.cookies.flushStore()));
  let timer: NodeJS.Timeout | undefined;
  const limit = new Promise<void>((resolve) => {
    timer = setTimeout(resolve, FLUSH_MS);
  });
  await Promise.race([cookies, limit]);
  clearTimeout(timer);
}

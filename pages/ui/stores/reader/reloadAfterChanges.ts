/** Changes come in bursts; one load follows each burst. */
const DELAY_MS = 120;
const RETRY_MS = 10_000;

export interface Reload {
  /** Loads at once. A load that fails is logged, and tried again later. */
  now(): Promise<void>;
  /** Loads a little later, once for all who ask meanwhile, and never two at a time. */
  soon(): void;
}

export function createReload(load: () => Promise<void>): Reload {
  let isPlanned = false;
  let retry: ReturnType<typeof setTimeout> | undefined;
  let isRunning = false;
  let isWanted = false;

  async function now() {
    clearTimeout(retry);
    try {
      await load();
    } catch (error) {
      console.error('[Tessaline] 订阅没读出来：', error);
      clearTimeout(retry);
      retry = setTimeout(soon, RETRY_MS);
    }
  }

  async function run() {
    isPlanned = false;
    isRunning = true;
    await now();
    isRunning = false;
    if (!isWanted) return;
    isWanted = false;
    soon();
  }

  function soon() {
    if (isRunning) isWanted = true;
    if (isRunning || isPlanned) return;
    isPlanned = true;
    setTimeout(() => void run(), DELAY_MS);
  }

  return { now, soon };
}

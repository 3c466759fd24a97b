const INTERVAL_MS = 200;

export interface ThrottledWriter {
  /** Writes at once, or once more at the end of the interval that the last write opened. */
  write(): void;
  /** Writes what waits without delay. */
  flush(): void;
}

export function createThrottledWriter(
  write: () => void,
  intervalMs = INTERVAL_MS,
): ThrottledWriter {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isWaiting = false;

  function flush() {
    clearTimeout(timer);
    timer = undefined;
    const mustWrite = isWaiting;
    isWaiting = false;
    if (mustWrite) write();
  }

  return {
    write() {
      isWaiting = true;
      if (timer !== undefined) return;
      flush();
      timer = setTimeout(flush, intervalMs);
    },
    flush,
  };
}

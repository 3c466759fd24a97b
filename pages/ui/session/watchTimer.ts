/** A longer time between two ticks means that the machine slept. */
const LONGEST_GAP_MS = 70_000;
const LEAST_MS = 1000;
const REPORT_MS = 60_000;

export interface WatchTimer<Kind> {
  /** Called on every tick with whether the media plays. */
  tick(isPlaying: boolean, kind: Kind): void;
  /** Reports what is gathered. */
  flush(): void;
}

/** Adds up the time that is really watched, by kind. */
export function createWatchTimer<Kind>(deps: {
  readonly every?: number;
  /** Milliseconds. */
  readonly now: () => number;
  readonly report: (ms: number, kind: Kind) => void;
}): WatchTimer<Kind> {
  const { every = REPORT_MS, now, report } = deps;
  let current: { readonly kind: Kind } | null = null;
  let gathered = 0;
  let playingSince: number | null = null;

  function flush() {
    const ms = Math.round(gathered);
    gathered = 0;
    if (current && ms >= LEAST_MS) report(ms, current.kind);
  }

  return {
    flush,
    tick(isPlaying, kind) {
      if (current?.kind !== kind) {
        flush();
        current = { kind };
      }
      const time = now();
      const gap = playingSince === null ? 0 : time - playingSince;
      if (gap > 0 && gap <= LONGEST_GAP_MS) gathered += gap;
      playingSince = isPlaying ? time : null;
      if (gathered >= every) flush();
    },
  };
}

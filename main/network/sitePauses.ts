import { setTimeout as delay } from 'node:timers/promises';
import { isPauseOn } from '../../src/state/pause';

const GAP_MS = 1000;
const BACKOFF_MAX_MS = 3_600_000;
/** After a 429 that names no time. */
const BACKOFF_MS = 300_000;

/** Keeps us a polite guest: one page at a time per site, and silence when a site asks for it. */
export interface HostGate {
  /** Runs the task after those that were given for the same host before, or else before all that nobody waits for. */
  run<T>(address: string, task: () => Promise<T>, isAwaited?: boolean): Promise<T>;
  /** A shorter pause never ends a longer one. */
  pause(address: string, ms: number): void;
  paused(address: string): boolean;
}

/** Who waits for a host: tasks whose result the learner is waiting for, and all others. */
interface Line {
  readonly awaited: (() => Promise<void>)[];
  readonly others: (() => Promise<void>)[];
}

export const hostOf = (address: string): string | null =>
  URL.parse(address)?.hostname.toLowerCase().replace(/\.$/, '') || null;

export function createHostGate({
  gapMs = GAP_MS,
  now = Date.now,
  sleep = delay as (ms: number) => Promise<unknown>,
} = {}): HostGate {
  const lines = new Map<string, Line>();
  const lastAt = new Map<string, number>();
  const until = new Map<string, number>();

  async function keepGap(host: string): Promise<void> {
    const ended = lastAt.get(host);
    const waitMs = ended === undefined ? 0 : ended + gapMs - now();
    // More than the gap is left when the clock was set back since.
    if (waitMs > 0) await sleep(Math.min(waitMs, gapMs));
  }

  async function serve(host: string, { awaited, others }: Line): Promise<void> {
    while (awaited.length + others.length > 0) {
      await keepGap(host);
      await (awaited.shift() ?? others.shift())?.();
      lastAt.set(host, now());
    }
    lines.delete(host);
  }

  /** When the host's pause ends; undefined when it has none. */
  function pauseEnd(host: string): number | undefined {
    const end = until.get(host);
    if (end !== undefined && isPauseOn(end, BACKOFF_MAX_MS, now())) return end;
    until.delete(host);
    return undefined;
  }

  return {
    run(address, task, isAwaited = false) {
      const host = hostOf(address);
      if (!host) return task();
      const served = lines.get(host);
      const line = served ?? { awaited: [], others: [] };
      return new Promise((resolve, reject) => {
        (isAwaited ? line.awaited : line.others).push(async () => {
          await task().then(resolve, reject);
        });
        if (served) return;
        lines.set(host, line);
        void serve(host, line);
      });
    },
    pause(address, ms) {
      const host = hostOf(address);
      if (host) until.set(host, Math.max(pauseEnd(host) ?? 0, now() + ms));
    },
    paused(address) {
      const host = hostOf(address);
      return host !== null && pauseEnd(host) !== undefined;
    },
  };
}

/** Reads a Retry-After header: seconds or a date. */
function retryAfterMs(value: string | null | undefined, now: number): number | null {
  const text = value?.trim();
  if (!text) return null;
  if (/^\d+$/.test(text)) return Number(text) * 1000;
  const time = Date.parse(text);
  return Number.isNaN(time) ? null : Math.max(0, time - now);
}

/** How long a site wants to be left alone. A 503 without a time is just one broken page. */
export function backoffOf(
  status: number,
  retryAfter: string | null | undefined,
  now: number,
): number | null {
  if (status !== 429 && status !== 503) return null;
  const askedMs = retryAfterMs(retryAfter, now) ?? (status === 429 ? BACKOFF_MS : null);
  return askedMs === null ? null : Math.min(askedMs, BACKOFF_MAX_MS);
}

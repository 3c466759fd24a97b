/** Loads values by their keys, many at once and each only once. */
export interface BatchLoader<Value> {
  request(keys: readonly string[]): void;
  /** Null where there is no value; undefined while that isn't known. */
  get(key: string): Value | null | undefined;
  subscribe(listener: () => void): () => void;
  /** Grows with every change. */
  version(): number;
}

const BATCH = 60;
/** What had no value may have one later. */
const ASK_AGAIN_MS = 600_000;

export function createBatchLoader<Value>(
  fetch: (keys: readonly string[]) => Promise<ReadonlyMap<string, Value>>,
  now: () => number = () => performance.now(),
): BatchLoader<Value> {
  const values = new Map<string, Value | null>();
  const asked = new Set<string>();
  const missingSince = new Map<string, number>();
  const listeners = new Set<() => void>();
  let waiting: string[] = [];
  let version = 0;

  async function load(keys: readonly string[]) {
    try {
      const found = await fetch(keys);
      for (const key of keys) {
        const value = found.get(key) ?? null;
        values.set(key, value);
        if (value === null) missingSince.set(key, now());
      }
    } catch {
      // Whoever shows these keys next asks again.
      for (const key of keys) asked.delete(key);
      return;
    }
    version += 1;
    for (const listener of listeners) listener();
  }

  function flush() {
    const keys = waiting;
    waiting = [];
    for (let at = 0; at < keys.length; at += BATCH) void load(keys.slice(at, at + BATCH));
  }

  return {
    request(keys) {
      for (const [key, since] of missingSince) {
        if (now() - since <= ASK_AGAIN_MS) continue;
        missingSince.delete(key);
        asked.delete(key);
      }
      const fresh = [...new Set(keys)].filter((key) => key && !asked.has(key));
      if (fresh.length === 0) return;
      for (const key of fresh) asked.add(key);
      if (waiting.length === 0) queueMicrotask(flush);
      waiting.push(...fresh);
    },
    get: (key) => values.get(key),
    subscribe(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    version: () => version,
  };
}

/** Whoever calls while it runs gets the result of that run; the next call starts another one. */
export function sharedRun<T>(run: () => Promise<T>): () => Promise<T> {
  let running: Promise<T> | undefined;
  return () => {
    running ??= run().finally(() => {
      running = undefined;
    });
    return running;
  };
}

/** The same for runs that differ by a key. `running` has those that are under way. */
export function shareRun<Key, T>(
  running: Map<Key, Promise<T>>,
  key: Key,
  run: () => Promise<T>,
): Promise<T> {
  const known = running.get(key);
  if (known) return known;
  const started = run().finally(() => running.delete(key));
  running.set(key, started);
  return started;
}

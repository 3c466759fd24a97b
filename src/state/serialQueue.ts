export type SerialQueue = <T>(task: () => Promise<T> | T) => Promise<T>;

/**
 * Runs tasks one after another. A failed task fails its own caller only.
 *
 * Both pages change the same stored lists. A queue with a name also takes the lock of that name,
 * which all pages of the application share.
 */
export function createSerialQueue(lockName?: string): SerialQueue {
  let last: Promise<unknown> = Promise.resolve();

  async function locked<T>(task: () => Promise<T> | T): Promise<T> {
    const locks = lockName ? globalThis.navigator?.locks : undefined;
    if (!locks || !lockName) return task();
    return (await locks.request(lockName, task)) as T;
  }

  return <T>(task: () => Promise<T> | T) => {
    const run = last.then(() => locked(task));
    // A result is not held until the next task.
    const settle = () => undefined;
    last = run.then(settle, settle);
    return run;
  };
}

export interface Observable<T> {
  get(): T;
  /** Returns its undo. */
  subscribe(listener: () => void): () => void;
}

export interface WritableObservable<T> extends Observable<T> {
  /** Tells the listeners only when the value is another one. */
  set(value: T): void;
  /** Tells the listeners only when one of the members changed. */
  patch(part: Partial<T>): void;
}

export function createObservable<T>(initial: T): WritableObservable<T> {
  let value = initial;
  const listeners = new Set<() => void>();

  function set(next: T) {
    if (Object.is(next, value)) return;
    value = next;
    for (const listener of [...listeners]) {
      try {
        listener();
      } catch (error) {
        console.error('[Tessaline] 状态监听器出错：', error);
      }
    }
  }

  return {
    get: () => value,
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    set,
    patch(part) {
      const changed = (Object.keys(part) as (keyof T)[]).some(
        (key) => !Object.is(part[key], value[key]),
      );
      if (changed) set({ ...value, ...part });
    },
  };
}

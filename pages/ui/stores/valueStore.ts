import { createObservable, type Observable } from '../../../src/state/observable';

export interface ValueStore<T> extends Observable<T> {
  /** Merges a change, or what a function makes of the present value. Always tells the listeners. */
  set(change: Partial<T> | ((value: T) => Partial<T>)): void;
}

export function createValueStore<T extends object>(initial: T): ValueStore<T> {
  const value = createObservable(initial);
  return {
    get: value.get,
    subscribe: value.subscribe,
    set(change) {
      const part = typeof change === 'function' ? change(value.get()) : change;
      value.set({ ...value.get(), ...part });
    },
  };
}

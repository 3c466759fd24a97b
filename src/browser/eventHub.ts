/** A set of listeners in the form that browser extensions use. */
export interface EventHub<Args extends readonly unknown[]> {
  addListener(listener: (...args: Args) => unknown): void;
  removeListener(listener: (...args: Args) => unknown): void;
  hasListener(listener: (...args: Args) => unknown): boolean;
  hasListeners(): boolean;
}

export interface OwnedEventHub<Args extends readonly unknown[]> extends EventHub<Args> {
  /** A listener that raises is logged; the others still run. Answers what the listeners returned. */
  emit(...args: Args): readonly unknown[];
}

export function createEventHub<Args extends readonly unknown[] = []>(
  failureText = '[Tessaline] 事件监听器出错：',
): OwnedEventHub<Args> {
  const listeners = new Set<(...args: Args) => unknown>();
  return {
    addListener: (listener) => void listeners.add(listener),
    removeListener: (listener) => void listeners.delete(listener),
    hasListener: (listener) => listeners.has(listener),
    hasListeners: () => listeners.size > 0,
    emit: (...args) =>
      [...listeners].map((listener) => {
        try {
          return listener(...args);
        } catch (error) {
          console.error(failureText, error);
          return undefined;
        }
      }),
  };
}

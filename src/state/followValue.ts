/**
 * Hears a value as it is and every change of it. What is read at the beginning may come late, and never
 * undoes a change that was heard meanwhile. Returns its undo.
 */
export function followValue<T>(
  source: {
    readonly load: () => Promise<T>;
    /** Returns its undo. */
    readonly watch: (listener: (value: T) => void) => () => void;
  },
  hear: (value: T) => void,
  /** The next change still comes. */
  onUnread: (error: unknown) => void = () => {},
): () => void {
  let isNewer = false;
  const stop = source.watch((value) => {
    isNewer = true;
    hear(value);
  });
  source.load().then((value) => {
    if (!isNewer) hear(value);
  }, onUnread);
  return () => {
    isNewer = true;
    stop();
  };
}

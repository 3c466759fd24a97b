/**
 * Loads at the first call and gives every caller the same result. After a failure the next call
 * loads again.
 */
export function loadOnce<T>(load: () => Promise<T>): () => Promise<T> {
  let pending: Promise<T> | undefined;
  return () => {
    if (pending) return pending;
    const loading = load();
    pending = loading;
    loading.catch(() => {
      pending = undefined;
    });
    return loading;
  };
}

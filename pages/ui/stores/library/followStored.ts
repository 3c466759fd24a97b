import { createObservable, type Observable } from '../../../../src/state/observable';
import type { StorageItem } from '../../../../src/storage/storageItem';

/** A stored value as screens read it. It is loaded for the first of them, and followed from then on. */
export function followStored<T>(
  item: StorageItem<unknown>,
  parse: (stored: unknown) => T,
): Observable<T> {
  const value = createObservable(parse(item.fallback));
  let isFollowing = false;
  async function follow() {
    isFollowing = true;
    let isChanged = false;
    item.watch((stored) => {
      isChanged = true;
      value.set(parse(stored));
    });
    const stored = await item.getValue();
    if (!isChanged) value.set(parse(stored));
  }
  return {
    get: value.get,
    subscribe(listener) {
      if (!isFollowing) {
        follow().catch((error) => console.error(`[Tessaline] ${item.key} 读不到：`, error));
      }
      return value.subscribe(listener);
    },
  };
}

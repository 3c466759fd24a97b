import { followedByFirst } from '../../../src/state/followedByFirst';
import { followValue } from '../../../src/state/followValue';
import { createObservable, type Observable } from '../../../src/state/observable';
import type { StorageItem } from '../../../src/storage/storageItem';

/** A stored value as screens read it. It is loaded for the first of them, and followed from then on. */
export function followStored<T>(
  item: StorageItem<unknown>,
  parse: (stored: unknown) => T,
): Observable<T> {
  const value = createObservable(parse(item.fallback));
  return followedByFirst(value, () => {
    followValue(
      { load: item.getValue, watch: item.watch },
      (stored) => value.set(parse(stored)),
      (error) => console.error(`[Tessaline] ${item.key} 读不到：`, error),
    );
  });
}

import { useEffect, useState } from 'react';
import type { StorageItem } from '../../../src/storage/storageItem';

/** A stored value as it is now; its fallback until it was read. */
export function useStorageItem<T>(item: StorageItem<T>): T {
  const [value, setValue] = useState(item.fallback);
  useEffect(() => {
    let isNewer = false;
    const stop = item.watch((changed) => {
      isNewer = true;
      setValue(changed);
    });
    item.getValue().then(
      (stored) => isNewer || setValue(stored),
      (error) => console.warn(`[Tessaline] 读不到 ${item.key}：`, error),
    );
    return () => {
      isNewer = true;
      stop();
    };
  }, [item]);
  return value;
}

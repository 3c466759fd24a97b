import { useEffect, useState } from 'react';
import { followValue } from '../../../src/state/followValue';
import type { StorageItem } from '../../../src/storage/storageItem';

/** A stored value as it is now; its fallback until it was read. */
export function useStorageItem<T>(item: StorageItem<T>): T {
  const [value, setValue] = useState(item.fallback);
  useEffect(
    () =>
      followValue({ load: item.getValue, watch: item.watch }, setValue, (error) =>
        console.warn(`[Tessaline] 读不到 ${item.key}：`, error),
      ),
    [item],
  );
  return value;
}

/*
 * Stores values by key in an IndexedDB store, with an index on the stamp of their last use. Reads
 * and writes both renew the stamp, so the index begins with what was unused longest, and each
 * write deletes from there what exceeds `max`.
 */
import { clearStore, idbRequest, idbStore, idbTransactionDone, lazyDatabase } from './pageDatabase';

/** Keeps results that are slow to make again; the ones used longest ago go first. */
export interface ResultCache<T> {
  get(key: string): Promise<T | undefined>;
  put(key: string, value: T): Promise<void>;
  clear(): Promise<void>;
}

interface CacheRecord<T> {
  readonly key: string;
  readonly value: T;
  readonly usedAt: number;
}

const STORE = 'tokens';

/** A new version empties every cache. */
const VERSION = 4;

/**
 * Shared by the caches of a page. At millisecond 5, uses 7 and 8 get the stamps 5007 and 5008.
 */
let uses = 0;

/** Milliseconds times 1000, so that uses within one millisecond stay in order. */
const nextStamp = () => Date.now() * 1000 + (uses++ % 1000);

export function createResultCache<T>(
  name: string | (() => Promise<string>),
  max = 200,
): ResultCache<T> {
  const open = lazyDatabase(name, VERSION, (database) => {
    if (database.objectStoreNames.contains(STORE)) database.deleteObjectStore(STORE);
    database.createObjectStore(STORE, { keyPath: 'key' }).createIndex('usedAt', 'usedAt');
  });

  return {
    async get(key) {
      // Even a read needs 'readwrite', as a hit writes its new stamp.
      const store = await idbStore(open, STORE, 'readwrite');
      const found: CacheRecord<T> | undefined = await idbRequest(store.get(key));
      if (found) store.put({ ...found, usedAt: nextStamp() });
      return found?.value;
    },

    async put(key, value) {
      const store = await idbStore(open, STORE, 'readwrite');
      store.put({ key, value, usedAt: nextStamp() } satisfies CacheRecord<T>);
      // The count includes the record just put: with 4 records and a `max` of 3, one goes.
      const surplus = (await idbRequest(store.count())) - max;
      if (surplus > 0) {
        const oldest = await idbRequest(store.index('usedAt').getAllKeys(null, surplus));
        for (const old of oldest) store.delete(old);
      }
      await idbTransactionDone(store.transaction);
    },

    clear: () => clearStore(open, STORE),
  };
}

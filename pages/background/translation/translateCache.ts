import { DAY_MS } from '../../../src/core/days';
import {
  clearStore,
  idbRequest,
  idbStore,
  idbTransactionDone,
  lazyDatabase,
} from '../../../src/storage/pageDatabase';
import { storageItem } from '../../../src/storage/storageItem';
import { TRANSLATIONS_KEPT_DAYS } from './translationsKept';

/** Translations by what was asked of whom. */
export interface TranslateCache {
  /** In the order of the keys; undefined for those that are not kept. */
  getMany(keys: readonly string[]): Promise<readonly (string | undefined)[]>;
  putMany(entries: readonly (readonly [key: string, text: string])[]): Promise<void>;
  /** Forgets what was translated before that time, in epoch milliseconds. */
  dropOlderThan(time: number): Promise<void>;
  clear(): Promise<void>;
}

const STORE = 'result';
const BY_TIME = 'at';
/** So that a large cache does not keep the page busy; the rest goes the next time. */
const MOST_DROPPED = 20_000;

const textOf = (entry: unknown) => {
  const { text } = (entry ?? {}) as { readonly text?: unknown };
  return typeof text === 'string' ? text : undefined;
};

export function openTranslateCache(now: () => number = Date.now): TranslateCache {
  const open = lazyDatabase('kiv-translate-cache', 1, (database) => {
    database.createObjectStore(STORE).createIndex(BY_TIME, 'at');
  });

  return {
    async getMany(keys) {
      const store = await idbStore(open, STORE, 'readonly');
      const entries = await Promise.all(keys.map((key) => idbRequest(store.get(key))));
      return entries.map(textOf);
    },

    async putMany(entries) {
      const store = await idbStore(open, STORE, 'readwrite');
      for (const [key, text] of entries) store.put({ text, at: now() }, key);
      await idbTransactionDone(store.transaction);
    },

    async dropOlderThan(time) {
      const store = await idbStore(open, STORE, 'readwrite');
      const range = IDBKeyRange.upperBound(time, true);
      const old = await idbRequest(store.index(BY_TIME).getAllKeys(range, MOST_DROPPED));
      for (const key of old) store.delete(key);
      await idbTransactionDone(store.transaction);
    },

    clear: () => clearStore(open, STORE),
  };
}

const prunedAtItem = storageItem<number>('local:translateCachePrunedAt', { fallback: 0 });

/** Translations that nobody can still be studying make room, once a day. */
export async function forgetOldTranslations(
  cache: Pick<TranslateCache, 'dropOlderThan'>,
): Promise<void> {
  const now = Date.now();
  const sinceLast = now - (await prunedAtItem.getValue());
  if (sinceLast >= 0 && sinceLast < DAY_MS) return;
  await cache.dropOlderThan(now - TRANSLATIONS_KEPT_DAYS * DAY_MS);
  await prunedAtItem.setValue(now);
}

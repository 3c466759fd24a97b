/*
 * Keeps spoken audio in IndexedDB and drops what went unused longest. Words are limited by their
 * number, sentences by their total bytes, and neither kind pushes out the other. put stores,
 * measures the surplus and deletes in one transaction, while get renews the time of use that
 * decides the order. Inside a transaction only its own requests may be awaited, or it would close
 * before the next step.
 */
import {
  clearStore,
  idbRequest,
  idbStore,
  idbTransactionDone,
  lazyDatabase,
} from '../../../src/storage/pageDatabase';
import { MOST_SENTENCE_BYTES, MOST_WORDS } from './spokenSoundKept';

export type SpeechKind = 'word' | 'sentence';

/** Spoken audio. What was heard longest ago goes first. */
export interface TtsCache {
  get(key: string): Promise<Uint8Array<ArrayBuffer> | null>;
  put(key: string, kind: SpeechKind, bytes: Uint8Array<ArrayBuffer>): Promise<void>;
  clear(): Promise<void>;
}

interface SpeechRecord {
  readonly key: string;
  readonly kind: SpeechKind;
  readonly bytes: number;
  /** Milliseconds times 1000, so that uses within one millisecond keep their order. */
  readonly usedAt: number;
  readonly value: Uint8Array<ArrayBuffer>;
}

const STORE = 'audio';
const BY_USE = 'kindUsedAt';
const BY_SIZE = 'kindBytes';

/**
 * An array sorts after every number, so this range holds each key of a kind and a number, and none
 * of the other kind.
 */
const allOf = (kind: SpeechKind) => IDBKeyRange.bound([kind], [kind, []]);

/** By how much a kind is over its limit, and how much of that an entry makes up. */
async function surplusOf(store: IDBObjectStore, kind: SpeechKind) {
  if (kind === 'word') {
    const count = await idbRequest(store.index(BY_USE).count(allOf(kind)));
    return { surplus: count - MOST_WORDS, weightOf: () => 1 };
  }
  // The sizes stand in the index: no audio is read for them.
  let total = 0;
  const cursor = store.index(BY_SIZE).openKeyCursor(allOf(kind));
  await eachOf(cursor, ({ key }) => {
    total += (key as [SpeechKind, number])[1];
    return true;
  });
  return { surplus: total - MOST_SENTENCE_BYTES, weightOf: ({ bytes }: SpeechRecord) => bytes };
}

/** Visits the rows until one answers false. */
function eachOf<Cursor extends IDBCursor>(
  request: IDBRequest<Cursor | null>,
  visit: (cursor: Cursor) => boolean,
): Promise<void> {
  return new Promise((resolve, reject) => {
    request.onerror = () => reject(request.error);
    request.onsuccess = () => {
      const { result: cursor } = request;
      // The cursor is null after the last row, which ends the visit as well.
      if (cursor && visit(cursor)) cursor.continue();
      else resolve();
    };
  });
}

export function openTtsCache(now: () => number = Date.now): TtsCache {
  const open = lazyDatabase('kiv-tts', 1, (database) => {
    if (database.objectStoreNames.contains(STORE)) database.deleteObjectStore(STORE);
    const store = database.createObjectStore(STORE, { keyPath: 'key' });
    store.createIndex(BY_USE, ['kind', 'usedAt']);
    store.createIndex(BY_SIZE, ['kind', 'bytes']);
  });
  let uses = 0;
  // At millisecond 5 the first uses get 5000, 5001 and 5002. The remainder keeps the counter from
  // reaching into the next millisecond.
  const nextUse = () => now() * 1000 + (uses++ % 1000);

  return {
    async get(key) {
      const store = await idbStore(open, STORE, 'readwrite');
      const found: SpeechRecord | undefined = await idbRequest(store.get(key));
      if (found) store.put({ ...found, usedAt: nextUse() } satisfies SpeechRecord);
      return found?.value ?? null;
    },

    async put(key, kind, value) {
      const store = await idbStore(open, STORE, 'readwrite');
      const bytes = value.byteLength;
      // Such a sentence would not fit even alone. An older sound under the same key goes too.
      if (kind === 'sentence' && bytes > MOST_SENTENCE_BYTES) {
        store.delete(key);
        return idbTransactionDone(store.transaction);
      }
      store.put({ key, kind, bytes, usedAt: nextUse(), value } satisfies SpeechRecord);
      // The new record is already counted here: with 3001 words the surplus is 1, and one old word
      // goes.
      let { surplus, weightOf } = await surplusOf(store, kind);
      if (surplus > 0) {
        await eachOf(store.index(BY_USE).openCursor(allOf(kind)), (cursor) => {
          const record: SpeechRecord = cursor.value;
          if (surplus <= 0) return false;
          // The new record is passed over even when a clock that was set back makes it the oldest.
          if (record.key !== key) {
            surplus -= weightOf(record);
            cursor.delete();
          }
          return true;
        });
      }
      return idbTransactionDone(store.transaction);
    },

    clear: () => clearStore(open, STORE),
  };
}

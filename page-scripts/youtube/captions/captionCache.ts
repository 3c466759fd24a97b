// Keeps caption files, since the site refuses those who ask too often.
import { isRecord, isTextList } from '../../../src/outsideData/checks';
import { parseJson } from '../../../src/outsideData/parseJson';

const SESSION_PREFIX = 'kiv:yt-cap:v1:';
/**
 * Holds the stored keys, without their prefix, from the oldest write to the newest.
 */
const SESSION_INDEX_KEY = `${SESSION_PREFIX}__idx__`;
const SESSION_MAX_ENTRIES = 6;
const SESSION_MAX_CHARS = 300_000;
const SESSION_TTL_MS = 1_800_000;
const MEMORY_MAX = 40;

export interface CaptionCache {
  read(key: string): string | null;
  write(key: string, text: string): void;
}

type Storage = Pick<typeof sessionStorage, 'getItem' | 'setItem' | 'removeItem'>;

/** `storage` outlives a reload of the page. It may refuse at any time. */
export function createCaptionCache(storage: () => Storage, now = Date.now): CaptionCache {
  const memory = new Map<string, string>();

  const readIndex = (): string[] => {
    const index = parseJson(storage().getItem(SESSION_INDEX_KEY) ?? '');
    return isTextList(index) ? index : [];
  };

  function readStored(key: string): string | null {
    try {
      const stored = storage().getItem(SESSION_PREFIX + key);
      if (stored === null) return null;
      const entry = parseJson(stored);
      // An entry of exactly 1,800,000 ms, half an hour, still counts. Whatever isn't a record with
      // a numeric `at` is treated as stale.
      const isFresh =
        isRecord(entry) && typeof entry.at === 'number' && now() - entry.at <= SESSION_TTL_MS;
      if (isFresh && typeof entry.text === 'string') return entry.text;
      storage().removeItem(SESSION_PREFIX + key);
    } catch {
      // The site's storage is full, closed or not ours: the file comes from the network again.
    }
    return null;
  }

  function store(key: string, text: string): void {
    // Empty and very long texts are kept in memory alone.
    if (!text || text.length > SESSION_MAX_CHARS) return;
    const remove = (old: string) => storage().removeItem(SESSION_PREFIX + old);
    const entry = JSON.stringify({ at: now(), text });
    try {
      // The key leaves the index first, so writing it again pushes out no other entry and moves it
      // to the end. With six others listed, one goes, and the new key makes six again.
      const index = readIndex().filter((other) => other !== key);
      while (index.length >= SESSION_MAX_ENTRIES) remove(index.shift() as string);
      try {
        storage().setItem(SESSION_PREFIX + key, entry);
      } catch {
        // When the storage refuses, every listed entry is given up for one more try. `splice(0)`
        // also empties `index`, so the list saved below names the new key alone.
        for (const old of index.splice(0)) remove(old);
        storage().setItem(SESSION_PREFIX + key, entry);
      }
      storage().setItem(SESSION_INDEX_KEY, JSON.stringify([...index, key]));
    } catch {
      // It stays in memory.
    }
  }

  function remember(key: string, text: string): void {
    // A `Map` leaves a key that is set again in its old place, so it is deleted first to become
    // the newest.
    memory.delete(key);
    memory.set(key, text);
    const [oldest] = memory.keys();
    if (memory.size > MEMORY_MAX && oldest !== undefined) memory.delete(oldest);
  }

  return {
    read(key) {
      // Age isn't checked here: a text in memory is served until 40 newer ones push it out.
      const known = memory.get(key);
      if (known !== undefined) return known;
      const stored = readStored(key);
      if (stored !== null) remember(key, stored);
      return stored;
    },
    write(key, text) {
      remember(key, text);
      store(key, text);
    },
  };
}

/*
 * Imitates the browser's storage areas with maps in memory. Values are kept as JSON text, so each
 * read parses a fresh copy that the caller can alter without touching the store. Setting, removing
 * and clearing all become one change, which updates the map first and then tells the listeners of
 * that area.
 */
import type { StorageArea, StorageAreaName } from './storageItem';

type Listener = Parameters<StorageArea['onChanged']['addListener']>[0];

function createMemoryArea(): StorageArea {
  const values = new Map<string, string>();
  const listeners = new Set<Listener>();
  const read = (key: string) => {
    const text = values.get(key);
    return text === undefined ? undefined : JSON.parse(text);
  };
  const keysOf = (keys: Parameters<StorageArea['get']>[0]) =>
    keys === null || keys === undefined
      ? [...values.keys()]
      : typeof keys === 'string'
        ? [keys]
        : Array.isArray(keys)
          ? (keys as string[])
          : Object.keys(keys);

  function change(items: Record<string, unknown>) {
    const changes: Parameters<Listener>[0] = {};
    for (const [key, value] of Object.entries(items)) {
      const text = value === undefined ? undefined : JSON.stringify(value);
      // Writing the same text again is no change and reaches no listener. The comparison is by
      // text, so the same members in another order do count as one.
      if (text === values.get(key)) continue;
      // The old value has to be read before the map is altered below. A removed key gets an
      // undefined `newValue`.
      changes[key] = { oldValue: read(key), newValue: text && JSON.parse(text) };
      if (text === undefined) values.delete(key);
      else values.set(key, text);
    }
    // The copy keeps a round steady when a listener adds or removes listeners during it.
    if (Object.keys(changes).length > 0) for (const listener of [...listeners]) listener(changes);
  }

  return {
    async get(keys) {
      // An object names the keys and gives their defaults at once; stored values are spread later
      // and win.
      const defaults = keys && typeof keys === 'object' && !Array.isArray(keys) ? keys : {};
      const found = keysOf(keys).filter((key) => values.has(key));
      return { ...defaults, ...Object.fromEntries(found.map((key) => [key, read(key)])) };
    },
    set: async (items) =>
      change(Object.fromEntries(Object.entries(items).filter(([, value]) => value !== undefined))),
    remove: async (keys) => change(Object.fromEntries(keysOf(keys).map((key) => [key, undefined]))),
    clear: async () => change(Object.fromEntries(keysOf(null).map((key) => [key, undefined]))),
    onChanged: {
      addListener: (listener) => void listeners.add(listener),
      removeListener: (listener) => void listeners.delete(listener),
    },
  };
}

/** Storage areas held in memory, for tests of code that keeps stored items. */
export function installMemoryStorage(): Record<StorageAreaName, StorageArea> {
  const storage = {
    local: createMemoryArea(),
    session: createMemoryArea(),
    sync: createMemoryArea(),
  };
  // Replaces the whole `browser` global, so each call starts with empty areas and no listeners.
  Object.assign(globalThis, { browser: { storage } });
  return storage;
}

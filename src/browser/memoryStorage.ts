/*
 * Builds a key-value store in memory and installs the storage shim over it as the global
 * `browser`. Writing, removing and clearing meet in one function that compares JSON texts, tells
 * the listeners and returns the same change. List edits go past it and report the edit in place of
 * old and new values.
 */
import type { Bridge } from '../bridge/channels';
import { isRecord } from '../outsideData/checks';
import { applyListEdit, type ListEntry } from '../state/listEdit';
import type { KvChange } from '../storage/kvChange';
import { createStorageShim, type StorageShim } from './storage';

/** The bridge's key-value family over plain memory. It keeps JSON texts, as the real store does. */
function createMemoryKv(): Bridge['kv'] {
  const areas = new Map<string, Map<string, string>>();
  const listeners = new Set<(change: KvChange) => void>();
  const textsOf = (area: string) => {
    const texts = areas.get(area) ?? new Map<string, string>();
    areas.set(area, texts);
    return texts;
  };

  function change(area: string, items: readonly (readonly [key: string, value: unknown])[]) {
    const texts = textsOf(area);
    const changes: KvChange['changes'] = {};
    for (const [key, value] of items) {
      // An undefined value has no JSON text, which is how removing and clearing ask for deletion.
      // As texts are compared, writing an equal value again is no change, but the same fields in
      // another order are one.
      const [before, after] = [texts.get(key), JSON.stringify(value) as string | undefined];
      if (before === after) continue;
      changes[key] = {
        ...(before !== undefined && { oldValue: JSON.parse(before) }),
        ...(after !== undefined && { newValue: JSON.parse(after) }),
      };
      if (after === undefined) texts.delete(key);
      else texts.set(key, after);
    }
    if (Object.keys(changes).length === 0) return null;
    // Walks a copy, so that listeners added during the round are not called in it.
    for (const listener of [...listeners]) listener({ area, changes });
    return { area, changes };
  }

  async function getTexts(area: string, keys: readonly string[] | null) {
    return Object.fromEntries([...textsOf(area)].filter(([key]) => !keys || keys.includes(key)));
  }

  return {
    async get(area, keys) {
      const texts = Object.entries(await getTexts(area, keys));
      return Object.fromEntries(texts.map(([key, text]) => [key, JSON.parse(text)]));
    },
    getTexts,
    // Undefined values are left out, since they would delete their keys further down.
    set: async (area, items) =>
      change(
        area,
        Object.entries(items).filter(([, value]) => value !== undefined),
      ),
    remove: async (area, keys) =>
      change(
        area,
        keys.map((key) => [key, undefined]),
      ),
    clear: async (area) =>
      change(
        area,
        [...textsOf(area).keys()].map((key) => [key, undefined]),
      ),
    // An absent list counts as empty, and a null entry is passed over.
    async findInList(area, key, ids) {
      const entries: readonly ListEntry[] = JSON.parse(textsOf(area).get(key) ?? '[]');
      return entries.filter((entry) => ids.includes(entry?.id));
    },
    async editList(area, key, edit) {
      const before = JSON.parse(textsOf(area).get(key) ?? '[]').filter(isRecord);
      const after = applyListEdit<ListEntry>(before, edit);
      textsOf(area).set(key, JSON.stringify(after));
      const growth = after.length - before.length;
      // `growth` is the difference in length: 3 entries that become 5 give 2. Listeners are told
      // even when the edit altered nothing.
      const change = { area, changes: { [key]: { edit: { ...edit, growth } } } };
      for (const listener of [...listeners]) listener(change);
      return change;
    },
    onChanged(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

/** Installs storage areas held in memory, for tests of code that keeps stored items. */
export function installMemoryStorage(): StorageShim {
  const storage = createStorageShim(createMemoryKv());
  // Replaces the whole global, so `browser` has nothing but `storage` afterwards.
  Object.assign(globalThis, { browser: { storage } });
  return storage;
}

/*
 * Builds the page's three storage areas on the bridge's `kv`. Reads fetch JSON texts from there
 * and parse them here, and writes are passed on and awaited. Changes travel the other way: a
 * single `kv.onChanged` subscription feeds the hub of the area concerned and then the shared hub,
 * which adds the area's name.
 */
import type { Bridge } from '../bridge/channels';
import type { KvChange } from '../storage/kvChange';
import type { StorageArea, StorageAreaName } from '../storage/storageItem';
import { createEventHub, type EventHub, type OwnedEventHub } from './eventHub';

type Changes = KvChange['changes'];

/** Nothing is kept in the page: every read asks the host. */
export type StorageShim = Readonly<Record<StorageAreaName, StorageArea>> & {
  readonly onChanged: EventHub<[changes: Changes, area: StorageAreaName]>;
};

function createStorageArea(
  kv: Bridge['kv'],
  area: StorageAreaName,
  onChanged: EventHub<[changes: Changes]>,
): StorageArea {
  // Null asks for the whole area. Values arrive as JSON texts, so one text that doesn't parse
  // rejects the whole read.
  async function read(keys: readonly string[] | null): Promise<Record<string, unknown>> {
    const texts = Object.entries(await kv.getTexts(area, keys));
    return Object.fromEntries(texts.map(([key, text]) => [key, JSON.parse(text)]));
  }

  return {
    async get(keys) {
      if (keys === null || keys === undefined) return read(null);
      if (typeof keys === 'string') return read([keys]);
      if (Array.isArray(keys)) return read(keys);
      // An object gives keys with their defaults, and what is stored wins: with only `b: 5`
      // stored, `{ a: 1, b: 2 }` answers `{ a: 1, b: 5 }`.
      return { ...keys, ...(await read(Object.keys(keys))) };
    },
    set: async (items) => void (await kv.set(area, items)),
    remove: async (keys) => void (await kv.remove(area, typeof keys === 'string' ? [keys] : keys)),
    clear: async () => void (await kv.clear(area)),
    findInList: (key, ids) => kv.findInList(area, key, ids),
    editList: async (key, edit) => void (await kv.editList(area, key, edit)),
    onChanged,
  };
}

export function createStorageShim(kv: Bridge['kv']): StorageShim {
  const hubs: Record<StorageAreaName, OwnedEventHub<[changes: Changes]>> = {
    local: createEventHub(),
    sync: createEventHub(),
    session: createEventHub(),
  };
  const onChanged = createEventHub<[changes: Changes, area: StorageAreaName]>();
  // `hasOwn` rather than `in`, which would also accept inherited names such as `toString`.
  const isArea = (name: string): name is StorageAreaName => Object.hasOwn(hubs, name);

  kv.onChanged(({ area, changes }) => {
    if (!isArea(area)) return; // the host's own records
    hubs[area].emit(changes);
    onChanged.emit(changes, area);
  });

  return {
    local: createStorageArea(kv, 'local', hubs.local),
    sync: createStorageArea(kv, 'sync', hubs.sync),
    session: createStorageArea(kv, 'session', hubs.session),
    onChanged,
  };
}

import type { ListEdit } from '../state/listEdit';
import type { KvChange } from '../storage/kvChange';

export type StorageAreaName = 'local' | 'session' | 'sync';

type Changes = KvChange['changes'];

/** What a stored item needs of `browser.storage`. */
export interface StorageArea {
  get(
    keys?: string | readonly string[] | Record<string, unknown> | null,
  ): Promise<Record<string, unknown>>;
  set(items: Record<string, unknown>): Promise<void>;
  remove(keys: string | readonly string[]): Promise<void>;
  clear(): Promise<void>;
  /** Some entries of a long list, which then need not travel as a whole. */
  findInList(key: string, ids: readonly string[]): Promise<readonly unknown[]>;
  editList(key: string, edit: ListEdit): Promise<void>;
  readonly onChanged: {
    addListener(listener: (changes: Changes) => void): void;
    removeListener(listener: (changes: Changes) => void): void;
  };
}

export interface StorageItem<T> {
  readonly area: StorageAreaName;
  readonly key: string;
  readonly fallback: T;
  /** The stored value, or the fallback where nothing (or null) is stored. */
  getValue(): Promise<T>;
  /** Null removes the stored value. */
  setValue(value: T | null): Promise<void>;
  removeValue(): Promise<void>;
  /** Hears every page's changes, this one's included. Returns its undo. */
  watch(listener: (value: T, oldValue: T) => void): () => void;
}

export function areaOf(name: StorageAreaName): StorageArea {
  const { browser } = globalThis as { browser?: { storage: Record<StorageAreaName, StorageArea> } };
  if (!browser) throw new Error('browser.storage is not installed yet');
  return browser.storage[name];
}

/**
 * A value kept under `<area>:<key>` in the key-value store. Stored values are checked by whoever
 * owns the item: `fallback` only answers for a missing one.
 */
export function storageItem<T>(
  name: `${StorageAreaName}:${string}`,
  { fallback }: { readonly fallback: T },
): StorageItem<T> {
  const colon = name.indexOf(':');
  const area = name.slice(0, colon) as StorageAreaName;
  const key = name.slice(colon + 1);
  const orFallback = (value: unknown) => (value ?? fallback) as T;

  return {
    area,
    key,
    fallback,
    getValue: async () => orFallback((await areaOf(area).get(key))[key]),
    setValue: (value) =>
      value === null || value === undefined
        ? areaOf(area).remove(key)
        : areaOf(area).set({ [key]: value }),
    removeValue: () => areaOf(area).remove(key),
    watch(listener) {
      const { onChanged } = areaOf(area);
      const hear = (changes: Changes) => {
        const change = changes[key];
        if (change) listener(orFallback(change.newValue), orFallback(change.oldValue));
      };
      onChanged.addListener(hear);
      return () => onChanged.removeListener(hear);
    },
  };
}

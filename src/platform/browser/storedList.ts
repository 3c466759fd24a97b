import { createSerialQueue, type SerialQueue } from '../../state/serialQueue';
import { storageItem } from './storageItem';

/** A list kept under one key of the local area. */
export interface StoredList<T> {
  /** The entries that are fit for use. */
  read(): Promise<readonly T[]>;
  write(entries: readonly T[]): Promise<void>;
  /** Runs a change from its read to its write while nobody else, in either page, changes the list. */
  readonly inTurn: SerialQueue;
  /** Hears every page's changes. Returns its undo. */
  watch(listener: (entries: readonly T[]) => void): () => void;
}

/** Entries that `readEntry` refuses are skipped, and gone with the next write. */
export function createStoredList<T>(
  key: string,
  readEntry: (stored: unknown) => T | null,
): StoredList<T> {
  const item = storageItem<unknown>(`local:${key}`, { fallback: [] });
  const fitOf = (stored: unknown): readonly T[] =>
    Array.isArray(stored) ? stored.map(readEntry).filter((entry) => entry !== null) : [];
  return {
    read: async () => fitOf(await item.getValue()),
    write: (entries) => item.setValue(entries),
    inTurn: createSerialQueue(key),
    watch: (listener) => item.watch((stored) => listener(fitOf(stored))),
  };
}

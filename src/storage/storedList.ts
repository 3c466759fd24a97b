import { applyListEdit, type ListEdit, type ListEntry } from '../state/listEdit';
import { createSerialQueue, type SerialQueue } from '../state/serialQueue';
import { sharedRun } from '../state/sharedRun';
import { areaOf, storageItem } from './storageItem';

/** A list kept under one key of the local area. It may be long: only what changes travels. */
export interface StoredList<T extends ListEntry> {
  /** The entries that are fit for use. */
  read(): Promise<readonly T[]>;
  /** Those of them with these ids. */
  find(ids: readonly string[]): Promise<readonly T[]>;
  edit(edit: ListEdit<T>): Promise<void>;
  /** Runs a change from its reading to its edit while nobody else, in either page, makes one. */
  readonly inTurn: SerialQueue;
  /** Hears the whole list after every page's changes. */
  follow(listener: (entries: readonly T[]) => void): FollowedList<T>;
  /** Hears by how many entries the list has grown. Returns its undo. */
  watchGrowth(listener: (growth: number) => void): () => void;
}

export interface FollowedList<T> {
  read(): Promise<readonly T[]>;
  stop(): void;
}

type Changes = Parameters<Parameters<ReturnType<typeof areaOf>['onChanged']['addListener']>[0]>[0];

const lengthOf = (stored: unknown) => (Array.isArray(stored) ? stored.length : 0);

/** Entries that `readEntry` refuses are skipped. */
export function createStoredList<T extends ListEntry>(
  key: string,
  readEntry: (stored: unknown) => T | null,
): StoredList<T> {
  const item = storageItem<unknown>(`local:${key}`, { fallback: [] });
  const fitOf = (stored: unknown): readonly T[] =>
    Array.isArray(stored) ? stored.map(readEntry).filter((entry) => entry !== null) : [];
  const read = async () => fitOf(await item.getValue());

  function listen(hear: (change: NonNullable<Changes[string]>) => void) {
    const { onChanged } = areaOf('local');
    const pick = ({ [key]: change }: Changes) => {
      if (change) hear(change);
    };
    onChanged.addListener(pick);
    return () => onChanged.removeListener(pick);
  }

  function follow(listener: (entries: readonly T[]) => void): FollowedList<T> {
    let latest: readonly T[] | undefined;
    /** What was heard before the list was here, which may lack it. */
    let missed: readonly ListEdit<T>[] = [];

    const load = sharedRun(async () => {
      const found = await read();
      latest ??= missed.reduce(applyListEdit, found);
      missed = [];
      return latest;
    });

    const stop = listen(({ edit, newValue }) => {
      if (!edit) latest = fitOf(newValue);
      else {
        const fit = { ...edit, put: fitOf(edit.put) };
        if (latest) latest = applyListEdit(latest, fit);
        else missed = [...missed, fit];
      }
      if (latest) listener(latest);
      else load().then(listener, (error) => console.warn(`[Tessaline] ${key} 读不到：`, error));
    });
    return { read: async () => latest ?? load(), stop };
  }

  return {
    read,
    find: async (ids) => fitOf(await areaOf('local').findInList(key, ids)),
    edit: (edit) => areaOf('local').editList(key, edit),
    inTurn: createSerialQueue(key),
    follow,
    watchGrowth: (listener) =>
      listen(({ edit, oldValue, newValue }) =>
        listener(edit?.growth ?? lengthOf(newValue) - lengthOf(oldValue)),
      ),
  };
}

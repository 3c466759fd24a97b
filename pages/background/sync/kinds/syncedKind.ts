import type { StoredList } from '../../../../src/storage/storedList';
import type { SettledItem, SyncChange } from '../syncSource';

/** Everything in the local area, as one read gave it. */
export type StoredItems = Readonly<Record<string, unknown>>;

export interface LocalItem {
  readonly key: string;
  readonly value: unknown;
  readonly at: number;
}

/** How one kind of item is kept here and what of it travels. */
export interface SyncedKind {
  readonly kind: string;
  readonly hasPositions?: true;
  read(items: StoredItems): readonly LocalItem[];
  valid(value: unknown): boolean;
  /** The value itself unless told. */
  outgoing?(value: never): unknown;
  apply(changes: readonly SyncChange[]): Promise<readonly SettledItem[]>;
}

/** Milliseconds, or 0 for what is no time. */
export const timeOf = (text: unknown): number =>
  (typeof text === 'string' && Date.parse(text)) || 0;

/** Changes the entries of a list. Those that the user touched meanwhile stay. */
export function changeEntries<T>(
  entries: readonly T[],
  idOf: (entry: T) => string,
  changes: readonly SyncChange[],
  merge: (incoming: never, local: T | undefined, id: string) => T,
): { readonly entries: readonly T[]; readonly settled: readonly SettledItem[] } {
  const byId = new Map(entries.map((entry) => [idOf(entry), entry]));
  const settled: SettledItem[] = [];
  for (const { kind, key, value, isCurrent } of changes) {
    const local = byId.get(key);
    if (!isCurrent(local)) continue;
    const merged = value === null ? undefined : merge(value as never, local, key);
    if (merged === undefined) byId.delete(key);
    else byId.set(key, merged);
    settled.push({ kind, key, value: merged });
  }
  return { entries: [...byId.values()], settled };
}

/** The same for a list that the learner saves to. */
export const changeSaved = <T extends { readonly id: string }>(
  list: StoredList<T>,
  changes: readonly SyncChange[],
  merge: (incoming: never, local: T | undefined, id: string) => T,
): Promise<readonly SettledItem[]> =>
  list.inTurn(async () => {
    const found = await list.find(changes.map(({ key }) => key));
    const { settled } = changeEntries(found, ({ id }) => id, changes, merge);
    await list.edit({
      put: settled.flatMap(({ value }) => (value === undefined ? [] : (value as T))),
      remove: settled.flatMap(({ key, value }) => (value === undefined ? key : [])),
    });
    return settled;
  });

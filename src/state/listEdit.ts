/** An entry of a stored list, which its id names. */
export interface ListEntry {
  readonly id: string;
}

/** What happens to a few entries of a list. The others need not be known for it. */
export interface ListEdit<T extends ListEntry = ListEntry> {
  /** They take the place of those with the same ids, and stand at the end. */
  readonly put?: readonly T[];
  readonly remove?: readonly string[];
  /** With it, what is put stands at the beginning, and the list keeps only so many entries. */
  readonly most?: number;
}

export function applyListEdit<T extends ListEntry>(
  entries: readonly T[],
  { put = [], remove = [], most }: ListEdit<T>,
): readonly T[] {
  const gone = new Set([...put.map(({ id }) => id), ...remove]);
  const others = entries.filter(({ id }) => !gone.has(id));
  return most === undefined ? [...others, ...put] : [...put, ...others].slice(0, most);
}

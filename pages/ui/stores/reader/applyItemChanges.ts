import type { ItemChanges, ReaderItem } from '../../../../src/reader/records';

/** Makes the new list of the old one. `put` stands in the order of its places. */
export function applyItemChanges(
  items: readonly ReaderItem[],
  { removed, put }: Pick<ItemChanges, 'removed' | 'put'>,
): readonly ReaderItem[] {
  if (removed.length === 0 && put.length === 0) return items;
  const gone = new Set([...removed, ...put.map(({ item }) => item.key)]);
  const rest = items.filter(({ key }) => !gone.has(key));
  const list: ReaderItem[] = [];
  let next = 0;
  for (const { at, item } of put) {
    while (list.length < at && next < rest.length) list.push(rest[next++] as ReaderItem);
    list.push(item);
  }
  while (next < rest.length) list.push(rest[next++] as ReaderItem);
  return list;
}

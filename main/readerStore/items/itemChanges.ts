import type { ItemChanges, ItemQuery, PlacedItem, ReaderItem } from '../../../src/reader/records';

/** So many travel at a time: neither the host nor a page notices. */
const MOST = 400;

/** What a page knows of a list, and what is still to be sent. */
interface KnownList {
  readonly name: string;
  readonly version: number;
  /** The items in their order; the number stands for all that was told of one. */
  readonly items: ReadonlyMap<string, number>;
  readonly rest: readonly PlacedItem[];
}

/** A number that is another one when anything of the text is. */
function sumOf(text: string): number {
  let sum = 0x811c9dc5;
  for (let at = 0; at < text.length; at++) {
    sum = Math.imul(sum ^ text.charCodeAt(at), 0x01000193);
  }
  return sum;
}

/** What has to be put into the old list, beside what is taken out of it. */
function placesOf(before: ReadonlyMap<string, number>, items: Iterable<ReaderItem>) {
  const ranks = new Map([...before.keys()].map((key, rank) => [key, rank]));
  const known = new Map<string, number>();
  const put: PlacedItem[] = [];
  let lastRank = -1;
  for (const item of items) {
    const at = known.size;
    const sum = sumOf(JSON.stringify(item));
    known.set(item.key, sum);
    const rank = ranks.get(item.key) ?? -1;
    // Those that stay in the page's list have to be in order there.
    if (before.get(item.key) === sum && rank > lastRank) lastRank = rank;
    else put.push({ at, item });
  }
  return { known, put };
}

/**
 * Lists of tens of thousands of items, of which only what changed travels. The latest list of each
 * kind is remembered.
 */
export function createItemChanges(
  /** Item by item: all of them together would fill the memory at every change. */
  read: (query: ItemQuery) => Iterable<ReaderItem>,
  now: () => number,
): (query: ItemQuery, version: number | null) => Promise<ItemChanges> {
  const knownLists = new Map<ItemQuery['list'], KnownList>();
  // Never one of an earlier run.
  let lastVersion = now();

  return async (query, version) => {
    const name = query.list === 'source' ? `source ${query.key}` : query.list;
    const before = knownLists.get(query.list);
    const isKnown = before?.name === name && before.version === version;
    lastVersion += 1;
    const next = lastVersion;

    function answer(
      items: KnownList['items'],
      put: readonly PlacedItem[],
      first: Pick<ItemChanges, 'isWhole' | 'removed'>,
    ): ItemChanges {
      const rest = put.slice(MOST);
      knownLists.set(query.list, { name, version: next, items, rest });
      return { ...first, version: next, put: put.slice(0, MOST), hasMore: rest.length > 0 };
    }

    if (isKnown && before.rest.length > 0) {
      return answer(before.items, before.rest, { isWhole: false, removed: [] });
    }
    const told = isKnown ? before.items : new Map<string, number>();
    const { known, put } = placesOf(told, read(query));
    const removed = [...told.keys()].filter((key) => !known.has(key));
    return answer(known, put, { isWhole: !isKnown, removed });
  };
}

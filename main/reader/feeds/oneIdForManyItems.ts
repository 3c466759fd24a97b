import type { FeedItem } from '../../../src/reader/records';

const placeOf = ({ audioUrl, link }: FeedItem) => audioUrl ?? link;

const countPlaces = (items: readonly FeedItem[]) =>
  new Set(items.map((item) => `${item.guid}\n${placeOf(item)}`)).size;

const timeOf = ({ publishedAt }: FeedItem) => publishedAt ?? Number.MAX_SAFE_INTEGER;

/** Feeds without dates mostly list the newest first. */
const oldestOf = (items: readonly FeedItem[]) =>
  items.toReversed().sort((a, b) => timeOf(a) - timeOf(b))[0] ?? null;

/**
 * An id that several items share would make one item of them all. The oldest had it first, and keeps
 * it; one that most of a feed shares is no id.
 */
export function dropSharedIds(items: readonly FeedItem[]): readonly FeedItem[] {
  const half = countPlaces(items) / 2;
  const owners = new Map<string | undefined, FeedItem | null>();
  for (const [guid, group] of Map.groupBy(items, (item) => item.guid)) {
    const places = countPlaces(group);
    if (guid && places > 1) owners.set(guid, places > half ? null : oldestOf(group));
  }
  if (owners.size === 0) return items;
  return items.map((item) => {
    const owner = owners.get(item.guid);
    if (owner === undefined || (owner && placeOf(owner) === placeOf(item))) return item;
    const { guid: _, ...others } = item;
    return others;
  });
}

import type { FeedItem } from '../records';

/** Some feeds give all their items one id. As an id it would make one item of them all. */
export function dropSharedIds(items: readonly FeedItem[]): readonly FeedItem[] {
  const placeOf = ({ audioUrl, link }: FeedItem) => audioUrl ?? link;
  const places = new Map<string, string | undefined>();
  const shared = new Set<string>();
  for (const item of items) {
    if (!item.guid) continue;
    const place = placeOf(item);
    if (!places.has(item.guid)) places.set(item.guid, place);
    else if (places.get(item.guid) !== place) shared.add(item.guid);
  }
  if (shared.size === 0) return items;
  return items.map(({ guid, ...item }) => (guid && !shared.has(guid) ? { guid, ...item } : item));
}

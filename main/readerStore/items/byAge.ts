// How episodes, videos and articles are ordered by their age, wherever some of them are read.

/** What came out at one moment, such as a whole book or season, stands in its own order. */
export const BY_AGE = `i.published_at desc nulls last, i.source_key, i.episode nulls last,
  i.place nulls last, i.title`;
export const NEWEST_FIRST = `order by ${BY_AGE}`;

/**
 * Numbers that put a feed's items into its order. Known items keep theirs as long as it fits: one new
 * item before thousands changes no other.
 */
export function feedPlaces(
  keys: readonly string[],
  known: ReadonlyMap<string, number>,
): ReadonlyMap<string, number> {
  const places = new Map<string, number>();
  const last = [...known.values()].reduce((a, b) => Math.max(a, b), 0);
  let next = last + keys.length + 1;
  for (const key of [...new Set(keys)].reverse()) {
    const place = known.get(key);
    next = place !== undefined && place < next ? place : next - 1;
    places.set(key, next);
  }
  return places;
}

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

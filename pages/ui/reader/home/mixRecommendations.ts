import type { CardItem } from '../../cards';
import type { Recommendation } from '../../shows';

type Cell<Item, Recommended> = { readonly item: Item } | { readonly rec: Recommended };

/** Puts one recommendation after every `every` items, and what is left at the end. */
export function interleaveRecommendations<Item, Recommended>(
  items: readonly Item[],
  recommended: readonly Recommended[],
  every = 2,
): readonly Cell<Item, Recommended>[] {
  const step = Number.isFinite(every) ? Math.max(1, Math.trunc(every)) : 2;
  const rest = recommended.slice(Math.floor(items.length / step));
  return [
    ...items.flatMap((item, index): Cell<Item, Recommended>[] => {
      const rec = (index + 1) % step === 0 ? recommended[(index + 1) / step - 1] : undefined;
      return rec === undefined ? [{ item }] : [{ item }, { rec }];
    }),
    ...rest.map((rec) => ({ rec })),
  ];
}

export type MixedCell = { readonly item: CardItem } | { readonly rec: Recommendation };

export const recKey = ({ feedUrl }: Recommendation): string => `rec:${feedUrl}`;

interface Mixed {
  /** The keys of the cells as they were mixed last. */
  readonly before: readonly string[];
  /** The last of them that was in sight. */
  readonly lastSeen?: string;
}

/**
 * Puts one recommendation after every second item. They come later than the items, so new ones only
 * go where nobody has looked yet; those that were seen stay behind the items that they stood behind.
 */
export function mixRecommendations(
  items: readonly CardItem[],
  recommended: readonly Recommendation[],
  { before, lastSeen }: Mixed,
): readonly MixedCell[] {
  const left = new Map(recommended.map((rec) => [recKey(rec), rec]));
  const places = new Map(items.map(({ key }, index) => [key, index]));
  const units: MixedCell[][] = [[], ...items.map((item) => [{ item }])];
  // The first items of all come first: until then there were only recommendations.
  const hadItems = before.some((key) => places.has(key));
  const wasSeen = hadItems ? before.slice(0, before.indexOf(lastSeen ?? '') + 1) : [];
  let seen = 0;
  for (const key of wasSeen) {
    const rec = left.get(key);
    if (rec) {
      units[seen]?.push({ rec });
      left.delete(key);
    } else seen = (places.get(key) ?? seen - 1) + 1;
  }
  const [first = [], ...others] = units;
  const rest = interleaveRecommendations(others.slice(seen), [...left.values()]);
  return [
    ...first,
    ...others.slice(0, seen).flat(),
    ...rest.flatMap((cell): readonly MixedCell[] => ('item' in cell ? cell.item : [cell])),
  ];
}

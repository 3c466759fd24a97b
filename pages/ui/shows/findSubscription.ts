import type { ReaderSource } from '../../../src/reader/records';
import type { ReaderState } from '../stores/reader';
import { normalizeFeedUrl } from './recommended/recommendationCache';

type Keys = ReadonlyMap<string, string>;

/** A page shows hundreds of shows, and all of them look into the same list. */
const lists = new WeakMap<readonly ReaderSource[], Keys>();

/** The key of each source by its address, and by itself. */
function keysOf(sources: readonly ReaderSource[]): Keys {
  const keys =
    lists.get(sources) ??
    new Map(sources.flatMap(({ key, url }) => [[normalizeFeedUrl(url), key] as const, [key, key]]));
  lists.set(sources, keys);
  return keys;
}

/**
 * The key of the subscription to a feed; null where there is none by now. `known` are the keys that
 * it was said to have: its address may have changed.
 */
export function subscribedKey(
  { loaded, sources }: Pick<ReaderState, 'loaded' | 'sources'>,
  url: string,
  known: readonly (string | null)[],
): string | null {
  const said = known.filter((key) => key !== null);
  if (!loaded) return said[0] ?? null;
  const keys = keysOf(sources);
  return [normalizeFeedUrl(url), ...said].map((name) => keys.get(name)).find(Boolean) ?? null;
}

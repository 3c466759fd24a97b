/*
 * Sorts the saved lines by the key of the item they belong to. Articles carry that key in their
 * episode id; other lines find it through the episodes of the library, turned round from episode
 * to key.
 */
import { useMemo } from 'react';
import type { SavedLine } from '../../../src/saved';
import { useObservable } from '../kit';
import { type ItemEpisodes, itemEpisodes } from '../stores/library';
import { useSavedItems } from './savedItems';

export type SavedLinesByItem = ReadonlyMap<string, readonly SavedLine[]>;

const ARTICLE = 'article:';

/** The saved lines of each item of the subscriptions, by its key. Other lines are left out. */
export function savedLinesByItem(
  lines: readonly SavedLine[],
  episodes: ItemEpisodes,
): SavedLinesByItem {
  // Where two items name the same episode, the later one gets its lines.
  const keys = new Map(Object.entries(episodes).map(([key, episodeId]) => [episodeId, key]));
  const keyOf = ({ episodeId }: SavedLine) =>
    episodeId.startsWith(ARTICLE) ? episodeId.slice(ARTICLE.length) : keys.get(episodeId);
  const byItem = Map.groupBy(lines, keyOf);
  // Lines that match no item were gathered under undefined; without this step the cast below would
  // not hold.
  byItem.delete(undefined);
  return byItem as SavedLinesByItem;
}

export function useSavedLinesByItem(): SavedLinesByItem {
  const { lines } = useSavedItems();
  const episodes = useObservable(itemEpisodes);
  return useMemo(() => savedLinesByItem(lines, episodes), [lines, episodes]);
}

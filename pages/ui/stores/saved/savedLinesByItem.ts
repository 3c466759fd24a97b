/*
 * Groups saved lines under the key of the subscription item they belong to, once as a pure
 * function and once as a hook that feeds it the observed episodes. The hook groups again when the
 * lines or the episodes are another object.
 */
import { useMemo } from 'react';
import type { SavedLine } from '../../../../src/saved';
import { useObservable } from '../../kit';
import { type ItemEpisodes, itemEpisodes } from '../reader';

const ARTICLE = 'article:';

/** The saved lines of each item of a subscription, by its key. Lines from elsewhere are left out. */
export function savedLinesByItem(
  lines: readonly SavedLine[],
  episodes: ItemEpisodes,
): ReadonlyMap<string, readonly SavedLine[]> {
  // Turned round, from episode to key; where two keys share an episode, the later one wins.
  const keys = new Map(Object.entries(episodes).map(([key, episode]) => [episode, key]));
  const byItem = new Map<string, SavedLine[]>();
  for (const line of lines) {
    const { episodeId } = line;
    // An article's id holds its key: `article:abc` goes under `abc` without a look into
    // `episodes`.
    const isArticle = episodeId.startsWith(ARTICLE);
    const key = isArticle ? episodeId.slice(ARTICLE.length) : keys.get(episodeId);
    if (key === undefined) continue;
    const ofItem = byItem.get(key);
    if (ofItem) ofItem.push(line);
    else byItem.set(key, [line]);
  }
  return byItem;
}

export function useSavedLinesByItem(
  lines: readonly SavedLine[],
): ReadonlyMap<string, readonly SavedLine[]> {
  const episodes = useObservable(itemEpisodes);
  return useMemo(() => savedLinesByItem(lines, episodes), [lines, episodes]);
}

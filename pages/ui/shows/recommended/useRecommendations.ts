import { useEffect, useState } from 'react';
import { useObservable, useWhenOnline } from '../../kit';
import { useShowTools } from '../showTools';
import type { Recommendation } from './recommendations';

const NONE: readonly Recommendation[] = [];

/** Shows for a study language; null until they are loaded, and while they are not wanted. */
export function useRecommendations(
  isWanted: boolean,
  lang: string,
): readonly Recommendation[] | null {
  const { subscriptions, recommendations } = useShowTools();
  const [loaded, setLoaded] = useState({ lang: '', list: NONE });
  const subscribed = useObservable(subscriptions, ({ sources }) =>
    sources.map(({ url }) => url).join('\n'),
  );
  const isRefreshing = useObservable(subscriptions, ({ refreshing }) => refreshing);
  const [refreshes, setRefreshes] = useState(0);
  useEffect(() => {
    if (isWanted && isRefreshing) setRefreshes((count) => count + 1);
  }, [isWanted, isRefreshing]);
  useWhenOnline(isWanted && loaded.list.length === 0, () => setRefreshes((count) => count + 1));

  // biome-ignore lint/correctness/useExhaustiveDependencies: what is subscribed to is left out, and a refresh begins anew
  useEffect(() => {
    if (!isWanted) return undefined;
    let isCurrent = true;
    /** A part never takes the place of more. */
    const showPart = (list: readonly Recommendation[]) =>
      isCurrent &&
      setLoaded((last) =>
        last.lang === lang && last.list.length >= list.length ? last : { lang, list },
      );
    recommendations(lang, showPart).then(
      (list) => isCurrent && setLoaded({ lang, list }),
      (error) => {
        console.warn('[Tessaline] 首页推荐没取到：', error);
        showPart(NONE);
      },
    );
    return () => {
      isCurrent = false;
    };
  }, [recommendations, isWanted, lang, subscribed, refreshes]);
  return isWanted && loaded.lang === lang ? loaded.list : null;
}

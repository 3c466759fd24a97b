import type { ReaderStore } from '../../stores/reader';

/** The same for every way of writing a feed's address. */
export const normalizeFeedUrl = (url: string): string =>
  url
    .trim()
    .toLowerCase()
    .replace(/^https?:\/\//, '')
    .replace(/\/+$/, '');

/**
 * What is recommended for each study language, loaded once until home is refreshed. Answers leave
 * out what is subscribed to by now.
 */
export function createRecommendationCache<Rec extends { readonly feedUrl: string }>({
  subscriptions,
  load,
}: {
  readonly subscriptions: Pick<ReaderStore, 'get' | 'subscribe'>;
  readonly load: (lang: string) => Promise<readonly Rec[]>;
}): (lang: string) => Promise<readonly Rec[]> {
  const pending = new Map<string, Promise<readonly Rec[]>>();
  let wasRefreshing = false;
  subscriptions.subscribe(() => {
    const { refreshing, view } = subscriptions.get();
    if (refreshing && !wasRefreshing && view.kind === 'today') pending.clear();
    wasRefreshing = refreshing;
  });

  function keep(lang: string): Promise<readonly Rec[]> {
    const loading = load(lang);
    pending.set(lang, loading);
    const drop = () => {
      if (pending.get(lang) === loading) pending.delete(lang);
    };
    loading.then((list) => list.length === 0 && drop(), drop);
    return loading;
  }

  return async (lang) => {
    const list = await (pending.get(lang) ?? keep(lang));
    const known = new Set(subscriptions.get().sources.map(({ url }) => normalizeFeedUrl(url)));
    return list.filter(({ feedUrl }) => !known.has(normalizeFeedUrl(feedUrl)));
  };
}

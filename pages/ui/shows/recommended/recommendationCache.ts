import type { ReaderStore } from '../../stores/reader';

/** The same for every way of writing a feed's address. */
export const normalizeFeedUrl = (url: string): string =>
  url
    .trim()
    .toLowerCase()
    .replace(/^https?:\/\//, '')
    .replace(/\/+$/, '');

/** Whoever waits for so long is shown what has come, again and again. */
const PART_MS = 3000;

/** `hear` is told what there is so far, where loading takes long. */
type Recommend<Rec> = (
  lang: string,
  hear?: (soFar: readonly Rec[]) => void,
) => Promise<readonly Rec[]>;

/**
 * What is recommended for each study language, loaded once until home is refreshed. Answers leave
 * out what is subscribed to by now.
 */
export function createRecommendationCache<Rec extends { readonly feedUrl: string }>({
  subscriptions,
  load,
}: {
  readonly subscriptions: Pick<ReaderStore, 'get' | 'subscribe'>;
  readonly load: (lang: string, hear: (soFar: readonly Rec[]) => void) => Promise<readonly Rec[]>;
}): Recommend<Rec> {
  const pending = new Map<string, Promise<readonly Rec[]>>();
  const parts = new Map<string, readonly Rec[]>();
  let wasRefreshing = false;
  subscriptions.subscribe(() => {
    const { refreshing, view } = subscriptions.get();
    if (refreshing && !wasRefreshing && view.kind === 'today') pending.clear();
    wasRefreshing = refreshing;
  });

  function keep(lang: string): Promise<readonly Rec[]> {
    parts.delete(lang);
    const loading = load(lang, (soFar) => parts.set(lang, soFar));
    pending.set(lang, loading);
    const drop = () => {
      if (pending.get(lang) === loading) pending.delete(lang);
    };
    loading.then((list) => list.length === 0 && drop(), drop);
    return loading;
  }

  function newOf(list: readonly Rec[]) {
    const known = new Set(subscriptions.get().sources.map(({ url }) => normalizeFeedUrl(url)));
    return list.filter(({ feedUrl }) => !known.has(normalizeFeedUrl(feedUrl)));
  }

  return async (lang, hear) => {
    const loading = pending.get(lang) ?? keep(lang);
    const timer = setInterval(() => {
      const soFar = newOf(parts.get(lang) ?? []);
      if (soFar.length > 0) hear?.(soFar);
    }, PART_MS);
    try {
      return newOf(await loading);
    } finally {
      clearInterval(timer);
    }
  };
}

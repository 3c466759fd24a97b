// Whether a show is subscribed to already, wherever its feed lies now.
import type { Feed } from '../../../src/reader/records';
import { feedUrlKey, sourceKeyOf } from '../../../src/reader/sameSubscription';
import type { ReaderStore, SourceStore } from '../../readerStore';
import type { FeedHit } from './findFeed';
import type { Refreshing } from './refreshSubscriptions';

export interface ShowKeys {
  /** The key of the stored show that a feed is, or the one that it gets when it is stored. */
  keyOf(hit: FeedHit): Promise<string>;
  /** The key of the subscription to a feed; null when there is none. */
  subscribedKeyOf(hit: FeedHit): Promise<string | null>;
}

/** What a feed that has ended answers. */
const GONE = ['404', '410'];

/**
 * An item's key is that of its show, "#" and the item's own id. With a "#" in its own id, a show could
 * name the items of another one.
 */
const guidOf = ({ podcastGuid }: Feed) => (podcastGuid?.includes('#') ? undefined : podcastGuid);

export function createShowKeys(deps: {
  readonly store: Pick<ReaderStore, 'source' | 'sourceAddresses' | 'subscribed'>;
  readonly refreshWhole: Refreshing['refreshWhole'];
}): ShowKeys {
  const { store, refreshWhole } = deps;

  /** Any feed can bear the id of another show. Only that show itself tells that it has moved. */
  async function isSameShow(key: string, url: string): Promise<boolean> {
    const isThere = () => feedUrlKey(store.source(key)?.url ?? '') === feedUrlKey(url);
    if (!store.source(key) || isThere()) return true;
    await refreshWhole(key);
    return isThere() || GONE.includes(store.source(key)?.lastError ?? '');
  }

  async function keyOf({ url, feed }: FeedHit): Promise<string> {
    const address = feedUrlKey(url);
    const known = store.sourceAddresses().find((source) => feedUrlKey(source.url) === address);
    if (known) return known.key;
    const guid = guidOf(feed);
    const key = sourceKeyOf(url, guid);
    return !guid || (await isSameShow(key, url)) ? key : sourceKeyOf(url);
  }

  return {
    keyOf,
    async subscribedKeyOf(hit) {
      const key = await keyOf(hit);
      return store.subscribed(key) ? key : null;
    },
  };
}

/** The key of the subscription to the feed at an address; null when there is none. */
export type FindSubscribed = (url: string) => string | null;

/**
 * Looks into the present subscriptions. A show that moved keeps the key it began with, so its address
 * counts too.
 */
export function subscribedKeys(
  store: Pick<SourceStore, 'sourceAddresses' | 'subscribed'>,
): FindSubscribed {
  let byAddress: ReadonlyMap<string, string> | undefined;
  return (url) => {
    const key = sourceKeyOf(url);
    if (store.subscribed(key)) return key;
    byAddress ??= new Map(store.sourceAddresses().map(({ key, url }) => [feedUrlKey(url), key]));
    return byAddress.get(feedUrlKey(url)) ?? null;
  };
}

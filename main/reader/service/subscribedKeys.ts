import { feedUrlKey, sourceKeyOf } from '../../../src/reader/keys';
import type { SourceStore } from '../store';

/** The key of the subscription to a feed; null when there is none. */
export type FindSubscribed = (url: string, podcastGuid?: string | null) => string | null;

/**
 * Looks into the present subscriptions. A show that moved, or took an id of its own later, keeps the
 * key it began with, so its address counts too.
 */
export function subscribedKeys(
  store: Pick<SourceStore, 'sourceAddresses' | 'subscribed'>,
): FindSubscribed {
  const byAddress = new Map(store.sourceAddresses().map(({ key, url }) => [feedUrlKey(url), key]));
  return (url, podcastGuid) => {
    const key = sourceKeyOf(url, podcastGuid);
    return store.subscribed(key) ? key : (byAddress.get(feedUrlKey(url)) ?? null);
  };
}

import { feedUrlKey, sourceKeyOf } from '../../../src/reader/sameSubscription';
import type { SourceStore } from '../../readerStore';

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

import { feedUrlKey, sourceKeyOf } from '../../../src/reader/feedKeys';
import type { SourceStore } from '../../readerStore';

/** The key of the subscription to a feed; null when there is none. */
export type FindSubscribed = (url: string, podcastGuid?: string | null) => string | null;

/**
 * Looks into the present subscriptions. A show that moved, or took an id of its own later, keeps the
 * key it began with, so its address counts too.
 */
export function subscribedKeys(
  store: Pick<SourceStore, 'sourceAddresses' | 'subscribed'>,
): FindSubscribed {
  let byAddress: ReadonlyMap<string, string> | undefined;
  return (url, podcastGuid) => {
    const key = sourceKeyOf(url, podcastGuid);
    if (store.subscribed(key)) return key;
    byAddress ??= new Map(store.sourceAddresses().map(({ key, url }) => [feedUrlKey(url), key]));
    return byAddress.get(feedUrlKey(url)) ?? null;
  };
}

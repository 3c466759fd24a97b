import { sourceKeyOf } from '../../../src/reader/keys';
import { createSerialQueue } from '../../../src/state/serialQueue';
import { SourcesFull } from '../network';
import type { FeedHit } from './locator';
import type { ServiceParts } from './serviceParts';

export interface Subscribing {
  /** Answers the source's key. */
  subscribe(address: string): Promise<string>;
  /** Subscribes to a feed that was found, unless the limit is reached. */
  admit(hit: FeedHit): Promise<string>;
}

export function createSubscribing(
  parts: Pick<
    ServiceParts,
    | 'store'
    | 'locator'
    | 'urgentJobs'
    | 'findSubscribed'
    | 'icons'
    | 'queue'
    | 'kept'
    | 'policy'
    | 'changed'
  >,
): Subscribing {
  const { store, locator, urgentJobs, findSubscribed, icons, queue, kept, policy, changed } = parts;
  /** One at a time: two clicks, or a click and an import, never pass the limit together. */
  const inTurn = createSerialQueue();

  const admit = ({ url, feed, meta }: FeedHit) =>
    inTurn(async () => {
      const known = findSubscribed()(url, feed.podcastGuid);
      const { sourcesLimit } = policy.get();
      if (!known && store.sourceCount() >= sourcesLimit) throw new SourcesFull(sourcesLimit);
      const key = known ?? sourceKeyOf(url, feed.podcastGuid);
      await store.saveFeed(key, url, feed, meta);
      store.unmarkBrowsed(key);
      store.flush();
      return key;
    });

  return {
    admit,
    async subscribe(address) {
      const hit =
        kept.previewed?.url === address
          ? kept.previewed
          : await locator.locate(address, urgentJobs);
      if (!hit) throw new Error('这个地址没有订阅源');
      kept.previewed = null;
      const key = await admit(hit).catch((error: unknown) => {
        // Once the limit is higher, the next try needs no new look.
        if (error instanceof SourcesFull) kept.previewed = hit;
        throw error;
      });
      changed();
      void queue(async () => {
        if (await icons.fillIcon(key)) changed();
      });
      return key;
    },
  };
}

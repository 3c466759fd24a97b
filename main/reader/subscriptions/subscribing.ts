import { createPause } from '../../../src/state/pause';
import { createSerialQueue } from '../../../src/state/serialQueue';
import { withTimeout } from '../../../src/state/withTimeout';
import type { FeedHit } from './findFeed';
import type { ServiceParts } from './serviceParts';
import type { ShowKeys } from './subscribedAlready';
import { isLimitReached, SourcesFull } from './tooManySubscriptions';

const ANSWER_LIMIT_MS = 8000;
/** An import may bring hundreds that are one too many. */
const ASK_AGAIN_MS = 3000;

export interface Subscribing {
  /** Answers the source's key. */
  subscribe(address: string): Promise<string>;
  /** Subscribes to a feed that was found, unless the limit is reached. */
  admit(hit: FeedHit): Promise<{ readonly key: string; readonly isNew: boolean }>;
}

export function createSubscribing(
  parts: Pick<
    ServiceParts,
    | 'store'
    | 'locator'
    | 'urgentJobs'
    | 'icons'
    | 'queue'
    | 'kept'
    | 'policy'
    | 'askPolicy'
    | 'now'
    | 'changed'
  > &
    Pick<ShowKeys, 'keyOf'>,
): Subscribing {
  const { store, locator, urgentJobs, keyOf, icons, queue, kept, policy, changed } = parts;
  /** One at a time: two clicks, or a click and an import, never pass the limit together. */
  const inTurn = createSerialQueue();
  const justAsked = createPause(ASK_AGAIN_MS, parts.now);
  const isFull = () => isLimitReached(store, policy.get());

  /** The account may have got a larger plan since. */
  async function askLimit(): Promise<void> {
    if (justAsked.isOn()) return;
    await withTimeout(parts.askPolicy(), ANSWER_LIMIT_MS, 'limit').catch(() => undefined);
    justAsked.start();
  }

  const admit = (hit: FeedHit) =>
    inTurn(async () => {
      const { url, feed, meta } = hit;
      const key = await keyOf(hit);
      const isNew = !store.subscribed(key);
      if (isNew && isFull()) await askLimit();
      if (isNew && isFull()) throw new SourcesFull(policy.get().sourcesLimit);
      await store.saveFeed(key, url, feed, meta);
      store.unmarkBrowsed(key);
      store.flush();
      return { key, isNew };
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
      const { key } = await admit(hit).catch((error: unknown) => {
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

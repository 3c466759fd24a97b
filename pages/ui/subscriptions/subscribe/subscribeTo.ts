import type { Bridge } from '../../../../src/bridge/channels';
import { classifySubscribeFailure, type SubscribeFailure } from './subscribeFailure';

/** Subscribes to a feed. Answers the source's key, or why there is none. */
export async function subscribeTo(
  reader: Pick<Bridge['reader'], 'subscribe'>,
  feedUrl: string,
): Promise<{ readonly key: string } | { readonly failed: SubscribeFailure }> {
  try {
    return { key: await reader.subscribe(feedUrl) };
  } catch (error) {
    console.error('[Tessaline] 订阅失败：', error);
    return { failed: classifySubscribeFailure(error) };
  }
}

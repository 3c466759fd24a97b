import type { Bridge } from '../../../../src/bridge/channels';
import type { StoredItem } from '../../../../src/reader/records';
import { useLoaded, useObservable } from '../../kit';
import type { ReaderStore } from '../../stores/reader';
import type { PlayQueueEntry } from './queueRecord';

export interface QueueItems {
  readonly subscriptions: ReaderStore;
  readonly readItem: Bridge['reader']['item'];
}

/** What is stored of an entry's item. Only the rows in sight ask, anew with every change. */
export function useQueueItem(
  { subscriptions, readItem }: QueueItems,
  { kind, key }: PlayQueueEntry,
): StoredItem | null {
  const items = useObservable(subscriptions, (state) => state.items);
  // These are new after every change, also of an item that the shown list doesn't hold.
  const sources = useObservable(subscriptions, (state) => state.sources);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new list tells that items changed
  const item = useLoaded(
    async () => (kind === 'local' ? undefined : readItem(key).catch(() => null)),
    [kind, key, items, sources, readItem],
  );
  return item?.key === key ? item : null;
}

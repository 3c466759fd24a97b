import { useEffect, useState } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import type { StoredItem } from '../../../../src/reader/records';
import { useObservable } from '../../kit';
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
  const [item, setItem] = useState<StoredItem | null>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new list tells that items changed
  useEffect(() => {
    if (kind === 'local') return;
    let isGone = false;
    readItem(key).then(
      (found) => !isGone && setItem(found),
      () => !isGone && setItem(null),
    );
    return () => {
      isGone = true;
    };
  }, [kind, key, items, sources, readItem]);
  return item?.key === key ? item : null;
}

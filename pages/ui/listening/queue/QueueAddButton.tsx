/*
 * Draws a button that adds one item to the queue, or nothing where there is no queue or the item
 * yields no entry. The inner part watches the store, so the icon turns into a check once the key
 * is in the queue.
 */
import { localizeWith } from '../../../../src/i18n';
import { IconButton, useObservable } from '../../kit';
import { type QueueControl, usePlayQueue } from './queueControl';
import { PLUS_MOVES } from './queueEdits';
import { type PlayQueueEntry, queueEntryOf } from './queueRecord';

interface QueueAddButtonProps {
  readonly item: Parameters<typeof queueEntryOf>[0];
}

/** Adds an item to the queue. Articles are never queued. */
export function QueueAddButton({ item }: QueueAddButtonProps) {
  const queue = usePlayQueue();
  const entry = queueEntryOf(item);
  return queue && entry && <Add store={queue.store} entry={entry} />;
}

function Add({ store, entry }: Pick<QueueControl, 'store'> & { readonly entry: PlayQueueEntry }) {
  const { key, title } = entry;
  // What was played doesn't count, so an item from the history can be added again.
  const isQueued = useObservable(
    store,
    ({ now, next }) => now?.key === key || next.some((coming) => coming.key === key),
  );
  return (
    <IconButton
      label={localizeWith(isQueued ? PLUS_MOVES : '加到播放列表 {s}', {
        s: title,
      })}
      title={isQueued ? '已在播放列表' : '加到播放列表'}
      icon={isQueued ? 'check' : 'queueAdd'}
      data-keeps-queue=""
      onClick={() => store.addByPlus(entry)}
    />
  );
}

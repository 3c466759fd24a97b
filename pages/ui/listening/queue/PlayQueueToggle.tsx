/*
 * Draws the button that flips the queue's shared `isOpen`, which the drawer observes too. The
 * inner component lets its hook run only where a queue exists.
 */
import { IconButton, useObservable } from '../../kit';
import { type QueueControl, usePlayQueue } from './queueControl';

/** Shows and hides the queue, where there is one. */
export function PlayQueueToggle() {
  const queue = usePlayQueue();
  return queue && <Toggle isOpen={queue.isOpen} />;
}

function Toggle({ isOpen }: Pick<QueueControl, 'isOpen'>) {
  const isShown = useObservable(isOpen);
  return (
    <IconButton
      label="播放列表"
      icon="queue"
      aria-expanded={isShown}
      data-keeps-queue=""
      onClick={() => isOpen.set(!isShown)}
    />
  );
}

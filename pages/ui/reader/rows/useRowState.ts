import type { PrepProgress, ReaderItem } from '../../../../src/reader/records';
import { useObservable, usePausedState } from '../../kit';
import { isNewUnread } from '../../stores/reader';
import { useReaderTools } from '../readerTools';

export interface RowState {
  /** The latest word on its preparation. */
  readonly live: PrepProgress | undefined;
  readonly isPlaying: boolean;
  /** It will play once it is loaded. */
  readonly isWaiting: boolean;
  readonly isSelected: boolean;
  readonly isNew: boolean;
}

/** What changes in a row while its list stays the same. */
export function useRowState(item: ReaderItem): RowState {
  const { key } = item;
  const { subscriptions, player, parked } = useReaderTools();
  // A study that plays on beside the lists is heard like the player.
  const studied = useObservable(parked, (study) => (study?.item.key === key ? study.media : null));
  const isStudyPaused = usePausedState(studied);
  const isPlayed = useObservable(player.status, (now) => now.playing && now.item?.key === key);
  return {
    isNew: isNewUnread(item, Date.now()),
    live: useObservable(subscriptions, ({ progress }) => progress.get(key)),
    isSelected: useObservable(subscriptions, ({ selected }) => selected === key),
    isWaiting: useObservable(player.status, (now) => now.waiting && now.item?.key === key),
    isPlaying: isPlayed || !isStudyPaused,
  };
}

import type { PrepProgress, ReaderItem } from '../../../../src/reader/records';
import { useObservable } from '../../kit';
import { useReaderTools } from '../readerTools';

interface RowState {
  /** The latest word on its preparation. */
  readonly live: PrepProgress | undefined;
  readonly isPlaying: boolean;
  /** It will play once it is loaded. */
  readonly isWaiting: boolean;
  readonly isSelected: boolean;
}

/** What changes in a row while its list stays the same. */
export function useRowState({ key }: Pick<ReaderItem, 'key'>): RowState {
  const { subscriptions, player } = useReaderTools();
  return {
    live: useObservable(subscriptions, ({ progress }) => progress.get(key)),
    isSelected: useObservable(subscriptions, ({ selected }) => selected === key),
    isWaiting: useObservable(player.status, ({ item, waiting }) => waiting && item?.key === key),
    isPlaying: useObservable(player.status, ({ item, playing }) => playing && item?.key === key),
  };
}

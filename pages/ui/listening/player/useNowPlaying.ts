import { useObservable } from '../../kit';
import type { PlayedItem, PodcastPlayer } from './podcastPlayer';

/** What is playing, or would if it weren't paused. */
export function useNowPlaying({ status }: Pick<PodcastPlayer, 'status'>): {
  readonly item: PlayedItem | null;
  readonly playing: boolean;
} {
  const item = useObservable(status, (now) => now.item);
  const playing = useObservable(status, (now) => now.playing);
  return { item, playing };
}

/** Whole seconds, so that a clock is drawn once a second; null while it isn't shown. */
export const usePlayerSecond = (
  { time }: Pick<PodcastPlayer, 'time'>,
  isShown = true,
): number | null => useObservable(time, (seconds) => (isShown ? Math.floor(seconds) : null));

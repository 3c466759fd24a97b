/*
 * Lets a component follow a media element's loudness, drawing it anew on `volumechange`, which
 * browsers send for muting too.
 */
import { useCallback, useSyncExternalStore } from 'react';
import type { PlayedMedia } from './playedMedia';

export interface MediaVolume {
  /** 0 to 1. */
  readonly volume: number;
  readonly muted: boolean;
}

/** A media element's volume and whether it is muted. */
export function useMediaVolume(media: PlayedMedia | null): MediaVolume {
  const subscribe = useCallback(
    (listener: () => void) => {
      media?.addEventListener('volumechange', listener);
      return () => media?.removeEventListener('volumechange', listener);
    },
    [media],
  );
  // Two snapshots of plain values: one that built a new object each time would never equal the
  // last, and React would render without end.
  const volume = useSyncExternalStore(subscribe, () => media?.volume ?? 1);
  const muted = useSyncExternalStore(subscribe, () => media?.muted ?? false);
  return { volume, muted };
}

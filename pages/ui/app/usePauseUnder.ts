/*
 * Pauses the given media while covered, and plays on whatever was playing or tried to start
 * meanwhile. Pass the same `all` array between renders: a new one runs the cleanup, which starts
 * the media again before the next pause.
 */
import { useEffect } from 'react';
import type { PlayedMedia } from '../kit';

/** What plays, or begins to, waits while something covers it. */
export function usePauseUnder(isCovered: boolean, all: readonly PlayedMedia[]) {
  useEffect(() => {
    if (!isCovered) return;
    const waiting = new Set<PlayedMedia>();
    const undo = all.map((media) => {
      function hold() {
        waiting.add(media);
        media.pause();
      }
      if (!media.paused) hold();
      media.addEventListener('play', hold);
      return () => media.removeEventListener('play', hold);
    });
    return () => {
      for (const each of undo) each();
      for (const media of waiting) media.play().catch(() => undefined);
    };
  }, [isCovered, all]);
}

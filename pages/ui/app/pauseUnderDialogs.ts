import { useEffect } from 'react';
import type { PlayedMedia } from '../kit';

/**
 * What plays waits while something covers it. What begins meanwhile, by a media key, ends at once:
 * later nobody would know why it plays.
 */
export function usePauseUnder(isCovered: boolean, all: readonly PlayedMedia[]) {
  useEffect(() => {
    if (!isCovered) return;
    const waiting = all.filter((media) => !media.paused);
    const undo = all.map((media) => {
      const hold = () => media.pause();
      hold();
      media.addEventListener('play', hold);
      return () => media.removeEventListener('play', hold);
    });
    return () => {
      for (const each of undo) each();
      for (const media of waiting) media.play().catch(() => undefined);
    };
  }, [isCovered, all]);
}

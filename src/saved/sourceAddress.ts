/*
 * Builds the address for each of the three platforms from an episode id and a time in
 * milliseconds.
 */
import { episodeHash } from '../platform/episodeLink';
import { watchUrl } from '../youtube/address';
import type { LinePlatform } from './savedLines';

/** The address that shows an episode again at a time. */
export function savedLineSourceUrl(platform: LinePlatform, episodeId: string, ms: number): string {
  const id = encodeURIComponent(episodeId);
  // Rounded down, so 65,999 ms gives 65 and never points past the given time.
  const seconds = Math.floor(ms / 1000);
  switch (platform) {
    case 'youtube':
      return watchUrl(episodeId, ms);
    case 'netflix':
      return `https://www.netflix.com/watch/${id}?t=${seconds}`;
    case 'local':
      return `app://ui/player.html${episodeHash(episodeId, ms)}`;
  }
}

import { episodeHash } from '../platform/episodeLink';
import type { LinePlatform } from './savedLines';

/** The address that shows an episode again at a time. */
export function savedLineSourceUrl(platform: LinePlatform, episodeId: string, ms: number): string {
  const id = encodeURIComponent(episodeId);
  const seconds = Math.floor(ms / 1000);
  switch (platform) {
    case 'youtube':
      return `https://www.youtube.com/watch?v=${id}&t=${seconds}s`;
    case 'netflix':
      return `https://www.netflix.com/watch/${id}?t=${seconds}`;
    case 'local':
      return `app://ui/player.html${episodeHash(episodeId, ms)}`;
  }
}

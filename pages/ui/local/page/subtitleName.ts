import type { LocalEpisode } from '../localLibrary';
import type { OpenedMedia } from '../localSources';
import type { LocalPlayerState } from '../player/playerState';

const fileNameOf = (path: string) => path.split(/[\\/]/).at(-1) ?? path;

/** The subtitle file of the episode that plays; null when there is none to study. */
export const currentSubtitleName = ({ subs }: LocalPlayerState): string | null =>
  subs?.options.find(({ path }) => path === subs.primary)?.name ?? null;

/** The file that an episode would be studied with. */
export function subtitleNameOf(media: OpenedMedia, record?: LocalEpisode): string | null {
  const saved = record?.subs?.outside?.primary ?? record?.subs?.primary;
  return saved !== undefined ? fileNameOf(saved) : (media.subs[0]?.name ?? null);
}

import type { OpenedMedia } from '../openedFolders';
import type { LocalPlayerState } from '../player/playerState';

/**
 * The subtitle file of the episode that plays; null when there is none to study, undefined while they are
 * looked for.
 */
export const currentSubtitleName = ({ subs }: LocalPlayerState): string | null | undefined =>
  subs ? (subs.options.find(({ path }) => path === subs.primary)?.name ?? null) : undefined;

/** What a subtitle file is called besides its film: "…ja.srt". */
export function shortSubtitleName(name: string, media: Pick<OpenedMedia, 'name'>): string {
  const film = media.name.replace(/\.[^.]+$/, '');
  const rest = name.startsWith(film) ? name.slice(film.length).replace(/^[.\s_-]+/, '') : '';
  return rest ? `…${rest}` : name;
}

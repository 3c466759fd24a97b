// Which subtitles an episode has, as the lists name them.
import { useEffect, useState } from 'react';
import type { SavedSubtitles } from '../../../../src/local/subtitles';
import { createSerialQueue } from '../../../../src/state/serialQueue';
import { useStudyLang } from '../../kit';
import type { OpenedMedia } from '../openedFolders';
import type { LocalPlayer } from '../player/localPlayer';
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

/** What was found, by the choice that it was found for. */
const names = new WeakMap<OpenedMedia, ReadonlyMap<string, string | null>>();

/** One film after another: those that the learner looks at are read first when few wait. */
const queue = createSerialQueue();

/**
 * The subtitle file that an episode would open with; null for none. Its files are read for that, so
 * there is no answer at first.
 */
export function useSubtitleName(
  player: Pick<LocalPlayer, 'openingSubtitle'>,
  media: OpenedMedia,
  saved: SavedSubtitles | undefined,
): string | null | undefined {
  const [, redraw] = useState(0);
  const key = JSON.stringify([useStudyLang(), saved]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the key says which choice it is
  useEffect(() => {
    let isWanted = true;
    void queue(async () => {
      if (!isWanted || names.get(media)?.has(key)) return;
      const name = await player.openingSubtitle(media, saved);
      names.set(media, new Map(names.get(media)).set(key, name));
      redraw((count) => count + 1);
    });
    return () => {
      isWanted = false;
    };
  }, [player, media, key]);
  return names.get(media)?.get(key);
}

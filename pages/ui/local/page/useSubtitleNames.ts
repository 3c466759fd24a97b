import { useEffect, useRef, useState } from 'react';
import type { LocalEpisode } from '../localLibrary';
import type { OpenedMedia, OpenedSource } from '../localSources';
import type { LocalPlayer } from '../player/localPlayer';
import type { EpisodeRecords } from './useEpisodeRecords';

const keyOf = ({ id }: OpenedMedia, record: LocalEpisode | undefined) =>
  `${id} ${JSON.stringify(record?.subs)}`;

/**
 * The subtitle file that each episode would open with; null for none. The files are read one after
 * another, so an episode has no answer at first.
 */
export function useSubtitleNames(
  player: Pick<LocalPlayer, 'openingSubtitle'>,
  source: OpenedSource,
  records: EpisodeRecords,
): (media: OpenedMedia) => string | null | undefined {
  const known = useRef(new Map<string, string | null>());
  const [, setCount] = useState(0);
  useEffect(() => {
    let isCurrent = true;
    async function readAll() {
      for (const media of source.episodes) {
        const record = records.get(media.id);
        const key = keyOf(media, record);
        if (known.current.has(key)) continue;
        const name = await player.openingSubtitle(media, record?.subs);
        if (!isCurrent) return;
        known.current.set(key, name);
        setCount(known.current.size);
      }
    }
    void readAll();
    return () => {
      isCurrent = false;
    };
  }, [player, source, records]);
  return (media) => known.current.get(keyOf(media, records.get(media.id)));
}

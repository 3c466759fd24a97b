import { useEffect, useState } from 'react';
import type { LocalEpisode } from '../localLibrary';
import type { LocalPlayer } from '../player/localPlayer';
import type { LocalPlayerState } from '../player/playerState';

export type EpisodeRecords = ReadonlyMap<string, LocalEpisode>;

/** What is known about the episodes of the open source, read again whenever one was watched. */
export function useEpisodeRecords(
  player: Pick<LocalPlayer, 'readRecords'>,
  { episodes }: LocalPlayerState,
): EpisodeRecords {
  const [records, setRecords] = useState<EpisodeRecords>(new Map());
  const marks = episodes.map(({ id, done, current, at }) => `${id}${done}${current}${at}`).join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the marks say when to read again
  useEffect(() => {
    let isCurrent = true;
    void player.readRecords().then((read) => isCurrent && setRecords(read));
    return () => {
      isCurrent = false;
    };
  }, [player, marks]);
  return records;
}

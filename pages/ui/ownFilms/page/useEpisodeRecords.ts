import { useLoaded } from '../../kit';
import type { LocalEpisode } from '../filmRecords';
import type { LocalPlayer } from '../player/localPlayer';
import type { LocalPlayerState } from '../player/playerState';

export type EpisodeRecords = ReadonlyMap<string, LocalEpisode>;

const NONE: EpisodeRecords = new Map();

/** What is known about the episodes of the open source, read again whenever one was watched. */
export function useEpisodeRecords(
  player: Pick<LocalPlayer, 'readRecords'>,
  { episodes }: LocalPlayerState,
): EpisodeRecords {
  const marks = episodes.map(({ id, done, current, at }) => `${id}${done}${current}${at}`).join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the marks say when to read again
  return useLoaded(() => player.readRecords(), [player, marks]) ?? NONE;
}

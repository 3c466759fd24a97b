import { formatClockSafe } from '../../../../../src/core/clock';
import {
  compareNames,
  episodeDisplayTitle,
  episodeFullTitle,
  folderOf,
  spansFolders,
} from '../../../../../src/local/films';
import { createNewest } from '../../../../../src/state/newest';
import { localizeEpisodeTitle } from '../../../../../src/text/annotation';
import { relativeDayLabel } from '../../../items';
import type { FilmRecords, LocalEpisode, LocalSource } from '../../filmRecords';
import { RECENTLY_OPENED_SHOWN } from '../../recentlyWatched';
import { showNameOf } from '../../showName';
import { isFileList, type SourceHandle } from '../../sourceHandles';
import type { RecentCard } from '../playerState';

type Source = LocalSource<SourceHandle>;

/** Single files go by the first film, with its folder where that has only a number. */
export function sourceTitle({ name, handle }: Pick<Source, 'name' | 'handle'>): string {
  if (!isFileList(handle)) return name;
  const folder = handle[0]?.path.split(/[\\/]/).at(-2) ?? '';
  return showNameOf(handle) || localizeEpisodeTitle(episodeFullTitle(name, folder));
}

/** How an episode is called in the list of its source. */
function labelOf({ handle }: Source, episode: LocalEpisode, all: readonly LocalEpisode[]) {
  const hasFolders = spansFolders(all.map(({ path }) => path));
  return episodeDisplayTitle(
    episode.name,
    showNameOf(handle),
    hasFolders ? folderOf(episode.path) : undefined,
  );
}

/** The list of what was opened lately. */
export interface RecentCards {
  refresh(): Promise<void>;
  /** Forgets a source with all that is known about its episodes. */
  remove(id: string): Promise<void>;
  /** Forgets a source whose episodes have all moved to another one. */
  removeIfEmpty(id: string): Promise<void>;
  /** Its files were not found. That holds for this run, until they are found. */
  markMissing(id: string): void;
  markFound(id: string): void;
}

export function createRecentCards(
  filmRecords: Pick<
    FilmRecords<SourceHandle>,
    'recentSources' | 'episodesOf' | 'episodesBySource' | 'removeSource'
  >,
  /** Episodes of subscriptions, which have lists of their own. */
  readItemEpisodes: () => Promise<ReadonlySet<string>>,
  show: (cards: readonly RecentCard[]) => void,
  now: () => number,
): RecentCards {
  const missing = new Set<string>();
  const refreshes = createNewest();

  function cardOf(source: Source, episodes: readonly LocalEpisode[]): RecentCard {
    const { id, kind, handle, last, openedAt } = source;
    // A better copy of a film is another episode, in the same place.
    const paths = [...new Set(episodes.map(({ path }) => path))].sort(compareNames);
    const episode = episodes.find(({ episodeId }) => episodeId === last?.episodeId);
    const name = sourceTitle(source);
    const label = episode && labelOf(source, episode, episodes);
    return {
      id,
      kind,
      name,
      isWatched: Boolean(last),
      isSeries: paths.length > 1,
      detail:
        last && label ? `${label === name ? '' : `${label} · `}${formatClockSafe(last.ms)}` : '',
      ago: relativeDayLabel(openedAt, now()),
      missing: missing.has(id),
      paths: isFileList(handle) ? handle.map(({ path }) => path) : [handle.path],
      ...(episode &&
        paths.length > 1 && { progress: `${paths.indexOf(episode.path) + 1}/${paths.length}` }),
    };
  }

  async function refresh() {
    const isNewest = refreshes.begin();
    try {
      const [sources, episodes, ofItems] = await Promise.all([
        filmRecords.recentSources(Number.POSITIVE_INFINITY),
        filmRecords.episodesBySource(),
        readItemEpisodes(),
      ]);
      const listed = sources.filter(({ last }) => !last || !ofItems.has(last.episodeId));
      const cards = listed
        .slice(0, RECENTLY_OPENED_SHOWN)
        .map((source) => cardOf(source, episodes.get(source.id) ?? []));
      if (isNewest()) show(cards);
    } catch (error) {
      console.warn('[Tessaline] 读最近看过失败：', error);
    }
  }

  async function remove(id: string) {
    try {
      await filmRecords.removeSource(id);
    } catch (error) {
      console.warn('[Tessaline] 从最近看过里去掉失败：', error);
    }
    missing.delete(id);
    await refresh();
  }

  return {
    refresh,
    remove,
    async removeIfEmpty(id) {
      const episodes = await filmRecords.episodesOf(id).catch(() => null);
      if (episodes?.length === 0) await remove(id);
    },
    markMissing: (id) => void missing.add(id),
    markFound: (id) => void missing.delete(id),
  };
}

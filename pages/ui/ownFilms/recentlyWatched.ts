// What of the films and folders that were opened is listed to go on with, and how to forget it.
import { formatClockSafe } from '../../../src/core/minutesAndSeconds';
import {
  compareNames,
  episodeDisplayTitle,
  folderOf,
  spansFolders,
} from '../../../src/local/films';
import { createNewest } from '../../../src/state/newest';
import { relativeDayLabel } from '../items';
import type { FilmRecords, FolderRecord, LocalEpisode } from './filmRecords';
import { type FolderHandle, isFileList } from './folderHandles';
import { folderTitle, showNameOf } from './showName';

/** How many films and folders that were opened last are listed to go on with. */
const RECENTLY_OPENED_SHOWN = 20;

/** How many of them the library's first row goes on with. */
const CONTINUED_SHOWN = 3;

/** A folder or a set of files that was opened lately. */
export interface RecentCard {
  readonly id: string;
  readonly kind: 'folder' | 'files';
  readonly name: string;
  /** Something of it was watched; else it was only listed. */
  readonly isWatched: boolean;
  /** There are several films in it. */
  readonly isSeries: boolean;
  /** The episode watched last, and how far; may be empty. */
  readonly detail: string;
  /** When it was opened, as people say it. */
  readonly ago: string;
  /** Its files were not found in this run. */
  readonly missing: boolean;
  /** "3/12", where there are several episodes. */
  readonly progress?: string;
  /** The folder, or the files of a set. */
  readonly paths: readonly string[];
}

/** What the library's first row goes on with. */
export const cardsToGoOnWith = (recent: readonly RecentCard[]): readonly RecentCard[] =>
  recent.filter(({ missing, isWatched }) => !missing && isWatched).slice(0, CONTINUED_SHOWN);

/** What is listed but was never watched stands apart. Leaves out what is empty. */
export const recentGroups = (recent: readonly RecentCard[]) =>
  [
    { id: 'recent', name: '最近看过', cards: recent.filter(({ isWatched }) => isWatched) },
    { id: 'unwatched', name: '没看过', cards: recent.filter(({ isWatched }) => !isWatched) },
  ].filter(({ cards }) => cards.length > 0);

type Source = FolderRecord<FolderHandle>;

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
/** A folder or a set of files that was opened lately. */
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
    FilmRecords<FolderHandle>,
    'recentFolders' | 'episodesOf' | 'episodesByFolder' | 'removeFolder'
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
    const name = folderTitle(source);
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
        filmRecords.recentFolders(),
        filmRecords.episodesByFolder(),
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
      await filmRecords.removeFolder(id);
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

/*
 * Turns the library's recent sources into cards for display. Each source's episodes are fetched,
 * then cardOf combines them with the stored last place, the set of missing sources and the current
 * time.
 */
import { formatClockSafe } from '../../../../src/core/clock';
import { relativeDayLabel } from '../../../../src/i18n';
import {
  compareNames,
  episodeDisplayTitle,
  episodeFullTitle,
  folderOf,
  spansFolders,
} from '../../../../src/local/episodes';
import type { SourceHandle } from '../desktopLibrary';
import type { LocalEpisode, LocalLibrary, LocalSource } from '../localLibrary';
import type { RecentCard } from './playerState';

type Source = LocalSource<SourceHandle>;

/** A set of files goes by its first film. */
export const sourceTitle = ({ kind, name }: Pick<Source, 'kind' | 'name'>): string =>
  kind === 'folder' ? name : episodeFullTitle(name, '');

/** How an episode is called in the list of its source. */
function labelOf({ kind, name }: Source, episode: LocalEpisode, all: readonly LocalEpisode[]) {
  const hasFolders = spansFolders(all.map(({ path }) => path));
  // The name of a set of files is that of a film, so it is not passed as a show's name.
  const showName = kind === 'folder' ? name : '';
  return episodeDisplayTitle(
    episode.name,
    showName,
    hasFolders ? folderOf(episode.path) : undefined,
  );
}

function cardOf(
  source: Source,
  episodes: readonly LocalEpisode[],
  context: { readonly missing: ReadonlySet<string>; readonly now: number },
): RecentCard {
  const { id, kind, last, openedAt } = source;
  // toSorted copies, so the library's list keeps its own order.
  const inOrder = episodes.toSorted((a, b) => compareNames(a.path, b.path));
  // Gives -1 when nothing was watched or the last episode is gone from the list. inOrder[-1] is
  // then undefined, which leaves the detail empty and the progress out.
  const at = inOrder.findIndex(({ episodeId }) => episodeId === last?.episodeId);
  const episode = inOrder[at];
  // The third of 12 episodes has index 2 and shows "3/12"; a single film shows no progress.
  return {
    id,
    kind,
    name: sourceTitle(source),
    detail:
      last && episode ? `${labelOf(source, episode, episodes)} · ${formatClockSafe(last.ms)}` : '',
    ago: relativeDayLabel(openedAt, context.now),
    missing: context.missing.has(id),
    ...(episode && episodes.length > 1 && { progress: `${at + 1}/${episodes.length}` }),
  };
}

/** The sources opened last, the newest first. */
export async function readRecentCards(
  library: Pick<LocalLibrary<SourceHandle>, 'recentSources' | 'episodesOf'>,
  context: { readonly missing: ReadonlySet<string>; readonly now: number },
): Promise<readonly RecentCard[]> {
  const sources = await library.recentSources();
  // Promise.all keeps the order of the sources, and one failed read rejects the whole list.
  return Promise.all(
    sources.map(async (source) => cardOf(source, await library.episodesOf(source.id), context)),
  );
}

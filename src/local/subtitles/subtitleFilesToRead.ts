import type { SavedSubtitles } from './rememberedSubtitles';
import type { SubtitleFile } from './subtitleFile';

interface ListedSubtitle {
  readonly path: string;
  readonly name: string;
}

interface SubtitledEpisode<Subtitle> {
  /** The files that belong to it by name. */
  readonly subs: readonly Subtitle[];
}

interface SubtitledSource<Subtitle> {
  readonly episodes: readonly unknown[];
  readonly subs: readonly Subtitle[];
}

const isSavedPath = (path: string, saved: SavedSubtitles) =>
  path === saved.primary || path === saved.secondary;

/** The files to read for an episode. */
export function episodeSubtitleInputs<Subtitle extends ListedSubtitle>(
  source: SubtitledSource<Subtitle>,
  episode: SubtitledEpisode<Subtitle>,
  saved: SavedSubtitles,
): readonly Subtitle[] {
  const own = source.episodes.length === 1 ? source.subs : episode.subs;
  const others = source.subs.filter((sub) => isSavedPath(sub.path, saved) && !own.includes(sub));
  return [...own, ...others];
}

/** The rest of the source's files, for the menu. */
export function otherSubtitlesOf(
  source: SubtitledSource<ListedSubtitle>,
  loaded: readonly ListedSubtitle[],
): readonly ListedSubtitle[] {
  const paths = new Set(loaded.map(({ path }) => path));
  return source.subs
    .filter(({ path }) => !paths.has(path))
    .map(({ path, name }) => ({ path, name }));
}

/** Paths in a source never begin with "/", so a file from elsewhere can't be taken for one. */
export const addedSubtitlePath = (count: number, name: string): string => `/${count}/${name}`;

export const isAddedSubtitlePath = (path: string): boolean => path.startsWith('/');

/** Of the files that were read, those among which the tracks are chosen. */
export function candidateSubtitles(
  files: readonly SubtitleFile[],
  episode: SubtitledEpisode<ListedSubtitle>,
  saved: SavedSubtitles,
): readonly SubtitleFile[] {
  const own = new Set(episode.subs.map(({ path }) => path));
  return files.filter(
    ({ path }) => own.has(path) || isAddedSubtitlePath(path) || isSavedPath(path, saved),
  );
}

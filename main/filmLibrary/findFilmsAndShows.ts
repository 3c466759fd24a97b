// Looks through library folders and tells what one entry is: a show, a season, a film.
import { basename, join, relative, resolve, sep } from 'node:path';
import {
  cleanSection,
  cleanTitle,
  compareNames,
  isCoverName,
  isEpisodeDir,
  isMediaFile,
  isSeasonDir,
  kindOf,
  type LibraryScan,
  type LibraryShow,
  LOOSE,
  pairSubtitles,
  rootLabel,
  seasonOf,
  showOfSeason,
  stemOf,
  stripSeason,
} from '../../src/local/films';
import { createFolderReader, type Folder } from './folderReader';

/**
 * The library folder has depth 0. Folders at depth 5 are still read and can be shows, but the
 * search goes no further down from them.
 */
const MAX_DEPTH = 5;
/**
 * For each library folder, not for the whole library.
 */
const MAX_SHOWS = 2000;
const PROGRESS_EVERY = 10;

/** The files of one season, wherever in its folder they lie. */
interface Season {
  readonly folder: Folder;
  readonly number: number;
  /**
   * Films and subtitles together, in the order in which they will play.
   */
  readonly files: readonly string[];
}

/**
 * Root and section are added at the end, since a section depends on how many shows share a top
 * folder.
 */
type Found = Omit<LibraryShow, 'root' | 'section'>;

const countMedia = (paths: readonly string[]) => paths.filter(isMediaFile).length;

const coverOf = ({ path, files }: Folder) => {
  const cover = files.find((name) => kindOf(name) === 'image' && isCoverName(name));
  return cover === undefined ? null : join(path, cover);
};

/**
 * Finds the shows of one library folder, without those of other library folders in it. Null for a
 * folder that cannot be read.
 */
async function scanRoot(
  root: string,
  roots: ReadonlySet<string>,
  onFound: (count: number) => void,
): Promise<LibraryShow[] | null> {
  const { read, readAll, timeOf } = createFolderReader(roots);
  let found = 0;

  // Each show has to pass through here, or it would count neither for the progress nor for the
  // limit. Progress is told at 10, 20, 30 and so on; a remainder is not reported.
  function add(show: Found): Found {
    found++;
    if (found % PROGRESS_EVERY === 0) onFound(found);
    return show;
  }

  // The search stops at 4000 and the result is cut to 2000 later. Folders are walked at the same
  // time, so walks already under way may still add a few beyond this.
  const isFull = () => found >= 2 * MAX_SHOWS;

  // `media` holds the films that count, which may lie in subfolders; the cover is looked for only
  // in the folder itself.
  async function folderShow(
    folder: Folder,
    media: readonly string[],
    seasons: number,
  ): Promise<Found> {
    const { title: display, year } = cleanTitle(folder.name);
    return add({
      kind: 'folder',
      path: folder.path,
      name: folder.name,
      count: media.length,
      cover: coverOf(folder),
      first: media[0] ?? '',
      mtime: await timeOf(folder.path),
      display,
      year,
      seasons,
      open: { kind: 'folder', path: folder.path },
    });
  }

  async function fileShow(path: string, paths: readonly string[]): Promise<Found> {
    const name = stemOf(basename(path));
    const { title: display, year } = cleanTitle(name);
    return add({
      kind: 'file',
      path,
      name,
      count: 1,
      cover: null,
      first: path,
      mtime: await timeOf(path),
      display,
      year,
      seasons: 1,
      open: { kind: 'files', paths },
    });
  }

  /** Films that lie beside shows, each with its subtitles. */
  function fileShows({ media, playable }: Folder): Promise<Found[]> {
    const entryOf = (file: string) => ({ file, name: basename(file) });
    const subtitles = playable.filter((path) => !isMediaFile(path));
    const pairs = pairSubtitles(media.map(entryOf), subtitles.map(entryOf));
    // The pairs are looked up by the entry object itself, not by its path, so `film` must be a key
    // taken from `pairs`.
    const filesOf = (film: ReturnType<typeof entryOf>) =>
      [film, ...(pairs.get(film) ?? [])].map(({ file }) => file);
    return Promise.all([...pairs.keys()].map((film) => fileShow(film.file, filesOf(film))));
  }

  /** Seasons that lie side by side as folders of one show. */
  async function mergedShow(seasons: readonly Season[], parent: Folder): Promise<Found> {
    // Expects the seasons sorted: the first one gives the path, name and cover, and the files are
    // joined in this order.
    const [first] = seasons;
    if (!first) throw new Error('A show needs a season');
    const paths = seasons.flatMap(({ files }) => files);
    // The newest of the folders' times counts, so a change to any season's folder shows on the
    // whole show.
    const times = await Promise.all(seasons.map(({ folder }) => timeOf(folder.path)));
    return add({
      kind: 'folder',
      path: first.folder.path,
      name: first.folder.name,
      count: countMedia(paths),
      cover: coverOf(first.folder),
      first: paths.find(isMediaFile) ?? '',
      mtime: Math.max(...times),
      display: showOfSeason(first.folder.name, parent.name),
      year: cleanTitle(first.folder.name).year,
      seasons: seasons.length,
      open: { kind: 'files', paths },
    });
  }

  /** A season's films and subtitles, also where each episode has a folder; null for no season. */
  async function seasonPart(folder: Folder): Promise<readonly string[] | null> {
    // Films directly in the folder settle it, and its subfolders are then not looked at.
    if (folder.media.length > 0) return folder.playable;
    const episodes = (await readAll(folder)).filter(({ media }) => media.length > 0);
    // One subfolder with films that is not an episode is enough to make this no season.
    if (episodes.length === 0 || !episodes.every(({ name }) => isEpisodeDir(name))) return null;
    return episodes.flatMap(({ playable }) => playable);
  }

  /** The one show that a folder of seasons or episodes is, or null. */
  async function showOfParts(folder: Folder, isRoot: boolean): Promise<Found | null> {
    const parts = await readAll(folder);
    for (const part of parts) {
      // This season keeps its episodes in folders of their own, which the count below would miss.
      // Null sends the caller to `walkDirs`, which collects such seasons through `seasonPart`.
      const isSplit = part.media.length === 0 && isSeasonDir(part.name) && (await seasonPart(part));
      if (isSplit) return null;
    }
    // Subfolders without films directly in them have no say in what the folder is.
    const candidates = parts.filter(({ media }) => media.length > 0);
    if (candidates.length === 0) return null;
    if (!candidates.every(({ name }) => isSeasonDir(name) || isEpisodeDir(name))) return null;
    const numbered = candidates.filter(({ name }) => seasonOf(name) !== null);
    // Two folders with the same season number, say 1, 1 and 2, give two distinct numbers for three
    // folders: not one plain series of seasons.
    if (new Set(numbered.map(({ name }) => seasonOf(name))).size < numbered.length) return null;
    // What is left of each name without its season. Bare season folders leave nothing and fit any
    // show, but two different names mean two shows.
    const names = new Set(numbered.map(({ name }) => stripSeason(name).toLowerCase()));
    names.delete('');
    // At the top, seasons with a name of their own are a show among others, not the whole library.
    if (names.size > 1 || (isRoot && names.size > 0)) return null;
    const media = candidates.flatMap((part) => part.media);
    const areEpisodes = candidates.every(({ name }) => isEpisodeDir(name));
    // Three season folders count as 3 seasons, twelve episode folders as 1.
    return folderShow(folder, media, areEpisodes ? 1 : candidates.length);
  }

  // First gathers season folders that share a title, then walks whatever was not merged.
  async function walkDirs(folder: Folder, depth: number): Promise<Found[]> {
    if (depth >= MAX_DEPTH) return [];
    const groups = new Map<string, Season[]>();
    for (const part of await readAll(folder)) {
      const number = seasonOf(part.name);
      const files = number === null ? null : await seasonPart(part);
      // A folder that is no season, or holds no files of one, is left to the walk below.
      if (number === null || !files) continue;
      const title = stripSeason(part.name).toLowerCase();
      groups.set(title, [...(groups.get(title) ?? []), { folder: part, number, files }]);
    }
    const shows: Found[] = [];
    const merged = new Set<string>();
    for (const seasons of groups.values()) {
      // A single season is not merged; the walk finds it as a show of its own.
      if (seasons.length < 2 || isFull()) continue;
      // Sorted by number and not by name, so season 10 comes after season 2; the name decides
      // between equal numbers.
      seasons.sort((a, b) => a.number - b.number || compareNames(a.folder.name, b.folder.name));
      shows.push(await mergedShow(seasons, folder));
      // Remembered so that the walk below does not find these folders a second time.
      for (const season of seasons) merged.add(season.folder.path);
    }
    const others = folder.dirs.map((name) => join(folder.path, name));
    const found = await Promise.all(
      others.filter((path) => !merged.has(path)).map((path) => walk(path, depth + 1)),
    );
    return [...shows, ...found.flat()];
  }

  // Below the top, a folder with films in it is one show and its subfolders are not searched. A
  // folder without films is either one show made of its parts or a place to search further. The
  // library folder itself may hold both loose films and shows.
  async function walk(path: string, depth: number): Promise<Found[]> {
    if (isFull()) return [];
    const folder = await read(path);
    if (!folder) return [];
    const isRoot = depth === 0;
    const hasMedia = folder.media.length > 0;
    if (hasMedia && !isRoot) return [await folderShow(folder, folder.media, 1)];
    if (!hasMedia) {
      const show = await showOfParts(folder, isRoot);
      return show ? [show] : walkDirs(folder, depth);
    }
    const shows = await walkDirs(folder, depth);
    // With nothing found beneath it, the library folder is a single show; otherwise each film
    // lying loose in it becomes an entry.
    if (shows.length === 0) return [await folderShow(folder, folder.media, 1)];
    return [...shows, ...(await fileShows(folder))];
  }

  // `walk` gives an empty list for an unreadable folder as well as for an empty one, so the
  // difference has to be made here.
  if (!(await read(root))) return null;
  const shows = (await walk(root, 0)).slice(0, MAX_SHOWS);
  return withSections(root, shows);
}

/** A folder at the top that holds several entries is a section. */
function withSections(root: string, shows: readonly Found[]): LibraryShow[] {
  const topOf = ({ path }: Found) => {
    // For "Anime/Show" below the root this gives "Anime". A show that lies directly in the root
    // has no rest and gets null.
    const [top = '', ...rest] = relative(root, path).split(sep);
    return rest.length > 0 ? top : null;
  };
  const sizes = new Map<string | null, number>();
  for (const show of shows) sizes.set(topOf(show), (sizes.get(topOf(show)) ?? 0) + 1);
  return shows.map((show) => {
    const top = topOf(show);
    // A top folder with one entry makes no section. If cleaning leaves nothing of the name, the
    // name is used as it is.
    const isSection = top !== null && (sizes.get(top) ?? 0) > 1;
    return { ...show, root, section: isSection ? cleanSection(top) || top : LOOSE };
  });
}

/** Looks through all library folders at once. */
export async function scanLibrary(
  paths: readonly string[],
  onProgress: (root: string, found: number) => void,
): Promise<LibraryScan> {
  // Every scan gets all roots, so that a library folder inside another one is not searched twice.
  const roots = new Set(paths.map((path) => resolve(path)));
  const results = await Promise.all(
    paths.map((path) => scanRoot(path, roots, (found) => onProgress(path, found))),
  );
  // A folder that could not be read adds no shows; it is still listed below, with `ok` false. The
  // results keep the order of `paths`, which the index there relies on.
  const shows = results.flatMap((result) => result ?? []);
  // With several library folders, shows without a section are grouped under the label of their
  // root; with one, they stay loose.
  return {
    roots: paths.map((path, at) => ({ path, name: rootLabel(path), ok: results[at] !== null })),
    shows:
      paths.length < 2
        ? shows
        : shows.map((show) =>
            show.section === LOOSE ? { ...show, section: rootLabel(show.root) } : show,
          ),
    scannedAt: Date.now(),
  };
}

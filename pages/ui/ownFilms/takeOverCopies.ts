import type { SavedSubtitles } from '../../../src/local/subtitles';
import { moveSaved } from '../../../src/saved';
import type { DesktopFileHandle } from './filesAndFolders';
import type { FilmRecords, LocalEpisode } from './filmRecords';
import { type FolderHandle, isFileList } from './folderHandles';

export type CopiedRecords = Pick<
  FilmRecords<FolderHandle>,
  'recentFolders' | 'episodesOf' | 'getEpisode' | 'patchEpisode' | 'removeFolder'
>;

/** A copy's subtitles were named by their place beside it. Its film finds them by where they lie. */
function subtitlesForFilm(
  { primary, secondary, outside, ...others }: SavedSubtitles,
  files: readonly DesktopFileHandle[],
): SavedSubtitles {
  const placeOf = (chosen: string) =>
    files.find(({ path }) => path.replaceAll('\\', '/').endsWith(`/${chosen}`))?.path;
  const [first, second] = [primary && placeOf(primary), secondary && placeOf(secondary)];
  return {
    ...others,
    ...(secondary === null && { secondary }),
    outside: { ...outside, ...(first && { primary: first }), ...(second && { secondary: second }) },
  };
}

/** Where the learner was last counts. A film that was only listed has no length yet. */
async function takeOver(
  filmRecords: CopiedRecords,
  film: string,
  copy: LocalEpisode,
  files: readonly DesktopFileHandle[],
) {
  const own = await filmRecords.getEpisode(film);
  const { ms, durationMs, done, offsetMs, updatedAt } = copy;
  const subs = copy.subs && subtitlesForFilm(copy.subs, files);
  const isNewer = !own?.durationMs || updatedAt > own.updatedAt;
  if (durationMs && isNewer) {
    const isDone = done || own?.done === true;
    await filmRecords.patchEpisode(film, {
      ms,
      durationMs,
      done: isDone,
      offsetMs,
      subs,
      updatedAt,
    });
  }
  await moveSaved(new Map([[copy.episodeId, film]]));
}

/**
 * Earlier versions opened a film whose sound was converted as another film: the copy in `folder`.
 * What they stored of it moves to the film. Answers whether there was any.
 */
export async function takeOverCopies(
  filmRecords: CopiedRecords,
  film: string,
  folder: string,
): Promise<boolean> {
  const sources = await filmRecords.recentFolders();
  const copies = sources.flatMap(({ id, handle }) =>
    isFileList(handle) && handle.some(({ path }) => path.startsWith(folder))
      ? { id, files: handle }
      : [],
  );
  for (const { id, files } of copies) {
    const episodes = await filmRecords.episodesOf(id);
    for (const copy of episodes.filter(({ episodeId }) => episodeId !== film)) {
      await takeOver(filmRecords, film, copy, files);
    }
    await filmRecords.removeFolder(id);
  }
  return copies.length > 0;
}

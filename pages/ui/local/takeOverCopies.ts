import { moveSaved } from '../../../src/saved';
import { isFileList, type SourceHandle } from './desktopLibrary';
import type { LocalEpisode, LocalLibrary } from './localLibrary';

export type CopyLibrary = Pick<
  LocalLibrary<SourceHandle>,
  'recentSources' | 'episodesOf' | 'getEpisode' | 'patchEpisode' | 'removeSource'
>;

/** Where the learner was last counts. A film that was only listed has no length yet. */
async function takeOver(library: CopyLibrary, film: string, copy: LocalEpisode) {
  const own = await library.getEpisode(film);
  const { ms, durationMs, done, offsetMs, subs, updatedAt } = copy;
  const isNewer = !own?.durationMs || updatedAt > own.updatedAt;
  if (durationMs && isNewer) {
    const isDone = done || own?.done === true;
    await library.patchEpisode(film, { ms, durationMs, done: isDone, offsetMs, subs, updatedAt });
  }
  await moveSaved(new Map([[copy.episodeId, film]]));
}

/**
 * Earlier versions opened a film whose sound was converted as another film: the copy in `folder`.
 * What they stored of it moves to the film. Answers whether there was any.
 */
export async function takeOverCopies(
  library: CopyLibrary,
  film: string,
  folder: string,
): Promise<boolean> {
  const sources = await library.recentSources(Number.POSITIVE_INFINITY);
  const copies = sources.filter(
    ({ handle }) => isFileList(handle) && handle.some(({ path }) => path.startsWith(folder)),
  );
  for (const { id } of copies) {
    const episodes = await library.episodesOf(id);
    for (const copy of episodes.filter(({ episodeId }) => episodeId !== film)) {
      await takeOver(library, film, copy);
    }
    await library.removeSource(id);
  }
  return copies.length > 0;
}

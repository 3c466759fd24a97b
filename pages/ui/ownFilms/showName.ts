import { episodeFullTitle, isMediaFile, showOfFiles } from '../../../src/local/films';
import { localizeEpisodeTitle } from '../../../src/text/annotation';
import type { FolderRecord } from './filmRecords';
import { type FolderHandle, isFileList } from './folderHandles';

/** The show whose episodes a source holds; empty for single files that belong to none. */
export function showNameOf(handle: FolderHandle): string {
  if (!isFileList(handle)) return handle.name;
  const media = handle.filter(({ name }) => isMediaFile(name));
  return showOfFiles(media.map(({ path }) => path)) ?? '';
}

/** Single files go by the first film, with its folder where that has only a number. */
export function folderTitle({
  name,
  handle,
}: Pick<FolderRecord<FolderHandle>, 'name' | 'handle'>): string {
  if (!isFileList(handle)) return name;
  const folder = handle[0]?.path.split(/[\\/]/).at(-2) ?? '';
  return showNameOf(handle) || localizeEpisodeTitle(episodeFullTitle(name, folder));
}

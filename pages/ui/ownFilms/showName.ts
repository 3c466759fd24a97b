import { isMediaFile, showOfFiles } from '../../../src/local/films';
import { isFileList, type SourceHandle } from './sourceHandles';

/** The show whose episodes a source holds; empty for single files that belong to none. */
export function showNameOf(handle: SourceHandle): string {
  if (!isFileList(handle)) return handle.name;
  const media = handle.filter(({ name }) => isMediaFile(name));
  return showOfFiles(media.map(({ path }) => path)) ?? '';
}

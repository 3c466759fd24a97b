/*
 * Stands between the page, which works with handles, and the film records, which can store just
 * plain data. On the way in a handle is reduced to its path or paths, and on the way out new
 * handles are built from them. Methods that deal with episodes pass through unchanged.
 */
import { isRecord, isTextList } from '../../../src/outsideData/checks';
import {
  type DesktopDirectoryHandle,
  type DesktopFileHandle,
  desktopDirectoryHandle,
  desktopFileHandle,
  type HostFiles,
} from './filesAndFolders';
import type { FilmRecords, FolderRecord } from './filmRecords';

/** The opened folder, or the files that were opened together. */
export type FolderHandle = DesktopDirectoryHandle | readonly DesktopFileHandle[];

/**
 * A type guard of its own, because `Array.isArray` alone doesn't rule out a readonly array in the
 * other branch.
 */
export const isFileList = (handle: FolderHandle): handle is readonly DesktopFileHandle[] =>
  Array.isArray(handle);

/** Handles can't be stored, their paths can. */
const toStored = (handle: FolderHandle) =>
  isFileList(handle)
    ? { paths: handle.map(({ path }) => path).filter(Boolean) }
    : { path: handle.path };

/**
 * Anything of an unknown shape becomes an empty list of files, so one odd record doesn't make
 * `recentFolders` fail.
 */
function fromStored(stored: unknown, files: HostFiles): FolderHandle {
  if (!isRecord(stored)) return [];
  if (isTextList(stored.paths)) return stored.paths.map((path) => desktopFileHandle(path, files));
  return typeof stored.path === 'string' ? desktopDirectoryHandle(stored.path, files) : [];
}

/** The records, with handles that can be opened. */
export function withDesktopHandles(
  filmRecords: FilmRecords,
  files: HostFiles,
): FilmRecords<FolderHandle> {
  const opened = (source: FolderRecord): FolderRecord<FolderHandle> => ({
    ...source,
    handle: fromStored(source.handle, files),
  });
  return {
    ...filmRecords,
    putFolder: (source) => filmRecords.putFolder({ ...source, handle: toStored(source.handle) }),
    async getFolder(id) {
      const source = await filmRecords.getFolder(id);
      return source && opened(source);
    },
    recentFolders: async () => (await filmRecords.recentFolders()).map(opened),
    // Without a given handle the stored one has to stay, and `toStored` would fail on undefined.
    touchFolder: (id, { handle, ...patch }) =>
      filmRecords.touchFolder(id, { ...patch, ...(handle && { handle: toStored(handle) }) }),
  };
}

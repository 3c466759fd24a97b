/*
 * Lets film records be used with handles that open files, while only paths are stored.
 * `withDesktopHandles` wraps the records: handles become paths on the way in, and are built again
 * from those paths and the host's files on the way out.
 */
import { isRecord, isTextList } from '../../../src/outsideData/checks';
import {
  type DesktopDirectoryHandle,
  type DesktopFileHandle,
  desktopDirectoryHandle,
  desktopFileHandle,
  type HostFiles,
} from './filesAndFolders';
import type { FilmRecords, LocalSource } from './filmRecords';

/** The opened folder, or the files that were opened together. */
export type SourceHandle = DesktopDirectoryHandle | readonly DesktopFileHandle[];

export const isFileList = (handle: SourceHandle): handle is readonly DesktopFileHandle[] =>
  Array.isArray(handle);

/** Handles can't be stored, their paths can. */
const toStored = (handle: SourceHandle) =>
  isFileList(handle)
    ? { paths: handle.map(({ path }) => path).filter(Boolean) }
    : { path: handle.path };

function fromStored(stored: unknown, files: HostFiles): SourceHandle {
  // What can't be understood becomes an empty list of files, so a damaged record still gives a
  // source.
  if (!isRecord(stored)) return [];
  if (isTextList(stored.paths)) return stored.paths.map((path) => desktopFileHandle(path, files));
  return typeof stored.path === 'string' ? desktopDirectoryHandle(stored.path, files) : [];
}

/** The records, with handles that can be opened. */
export function withDesktopHandles(
  filmRecords: FilmRecords,
  files: HostFiles,
): FilmRecords<SourceHandle> {
  const opened = (source: LocalSource): LocalSource<SourceHandle> => ({
    ...source,
    handle: fromStored(source.handle, files),
  });
  // The spread comes first so that the methods below replace those that would pass stored handles
  // through.
  return {
    ...filmRecords,
    putSource: (source) => filmRecords.putSource({ ...source, handle: toStored(source.handle) }),
    async getSource(id) {
      const source = await filmRecords.getSource(id);
      return source && opened(source);
    },
    recentSources: async () => (await filmRecords.recentSources()).map(opened),
    // The key is left out where the patch has no handle, so that no undefined is passed on as its
    // new value. An empty list is truthy and is stored.
    touchSource: (id, { handle, ...patch }) =>
      filmRecords.touchSource(id, { ...patch, ...(handle && { handle: toStored(handle) }) }),
  };
}

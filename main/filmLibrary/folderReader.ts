import { readdir, stat } from 'node:fs/promises';
import { join, sep } from 'node:path';
import pLimit from 'p-limit';
import { compareNames, isHiddenName, kindOf, rootLabel } from '../../src/local/films';
import { leadsToFolder } from '../files/leadsToFolder';

const FOLDERS_AT_ONCE = 8;

const isSkipped = (name: string) => isHiddenName(name) || /\.(app|photoslibrary)$/.test(name);

export interface Folder {
  readonly path: string;
  readonly name: string;
  readonly files: readonly string[];
  readonly dirs: readonly string[];
  /** Paths of the films and recordings that lie in it directly. */
  readonly media: readonly string[];
  /** The same with their subtitles. */
  readonly playable: readonly string[];
}

interface FolderReader {
  /** Each folder is read once, also when it cannot be read. */
  read(path: string): Promise<Folder | null>;
  /** The folders in a folder that can be read. */
  readAll(folder: Folder): Promise<Folder[]>;
  /** When a file or folder was changed last; 0 where that cannot be told. */
  timeOf(path: string): Promise<number>;
}

async function readFolder(path: string, elsewhere: ReadonlySet<string>): Promise<Folder | null> {
  try {
    const entries = await readdir(path, { withFileTypes: true });
    const files: string[] = [];
    const dirs: string[] = [];
    for (const entry of entries) {
      if (isSkipped(entry.name) || elsewhere.has(join(path, entry.name))) continue;
      // A link counts as what it points to.
      const isDir = entry.isSymbolicLink()
        ? await leadsToFolder(join(path, entry.name))
        : entry.isDirectory();
      (isDir ? dirs : files).push(entry.name);
    }
    const prefix = path.endsWith(sep) ? path : path + sep;
    const media: string[] = [];
    const playable: string[] = [];
    for (const name of files.sort(compareNames)) {
      const kind = kindOf(name);
      if (kind !== 'video' && kind !== 'audio' && kind !== 'subtitle') continue;
      const file = prefix + name;
      playable.push(file);
      if (kind !== 'subtitle') media.push(file);
    }
    return { path, name: rootLabel(path), files, dirs: dirs.sort(compareNames), media, playable };
  } catch {
    return null;
  }
}

/** Leaves out the folders that are listed `elsewhere`. */
export function createFolderReader(elsewhere: ReadonlySet<string>): FolderReader {
  const limit = pLimit(FOLDERS_AT_ONCE);
  const folders = new Map<string, Promise<Folder | null>>();

  function read(path: string): Promise<Folder | null> {
    const known = folders.get(path) ?? limit(() => readFolder(path, elsewhere));
    folders.set(path, known);
    return known;
  }

  return {
    read,
    async readAll(folder) {
      const all = await Promise.all(folder.dirs.map((name) => read(join(folder.path, name))));
      return all.filter((each) => each !== null);
    },
    timeOf: (path) =>
      limit(() =>
        stat(path).then(
          ({ mtimeMs }) => mtimeMs,
          () => 0,
        ),
      ),
  };
}

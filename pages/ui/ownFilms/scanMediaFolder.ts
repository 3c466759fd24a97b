import {
  compareNames,
  isHiddenName,
  isMediaFile,
  kindOf,
  sortMediaFiles,
} from '../../../src/local/films';
import type { DesktopDirectoryHandle, DesktopFileHandle, DesktopHandle } from './filesAndFolders';

export interface FolderEntry {
  /** Below the opened folder, joined by "/". */
  readonly path: string;
  readonly name: string;
  readonly handle: DesktopFileHandle;
}

/** What of a folder or a list of files is of use. */
export interface MediaFiles {
  /** In the order of the episodes. */
  readonly media: readonly FolderEntry[];
  readonly subs: readonly FolderEntry[];
  readonly images: readonly FolderEntry[];
  /** How many there are. */
  readonly archives: number;
}

const DEEPEST = 2;

async function visibleIn(folder: DesktopDirectoryHandle): Promise<readonly DesktopHandle[]> {
  const handles: DesktopHandle[] = [];
  for await (const handle of folder.values()) if (!isHiddenName(handle.name)) handles.push(handle);
  return handles.sort((a, b) => compareNames(a.name, b.name));
}

function groupEntries(entries: readonly FolderEntry[]): MediaFiles {
  const byKind = Map.groupBy(entries, ({ name }) => kindOf(name));
  const of = (...kinds: readonly ReturnType<typeof kindOf>[]) =>
    kinds.flatMap((kind) => byKind.get(kind) ?? []);
  return {
    media: sortMediaFiles(of('video', 'audio')),
    subs: of('subtitle'),
    images: of('image'),
    archives: of('archive').length,
  };
}

/** Files chosen together keep the folders that tell them apart: each season has its "01.mkv". */
export function groupFiles(handles: readonly DesktopFileHandle[]): MediaFiles {
  const files = handles.map((handle) => ({ handle, parts: handle.path.split(/[\\/]/) }));
  const shared = files[0]?.parts.findIndex((part, at) =>
    files.some(({ parts }) => at === parts.length - 1 || parts[at] !== part),
  );
  return groupEntries(
    files.map(({ handle, parts }) => ({
      path: parts.slice(shared).join('/'),
      name: handle.name,
      handle,
    })),
  );
}

interface FoundEntry extends FolderEntry {
  /** Folders between it and the opened one. */
  readonly depth: number;
}

/** A folder's files, followed by those of the folders inside it. */
async function filesIn(
  folder: DesktopDirectoryHandle,
  path = '',
  depth = 0,
): Promise<readonly FoundEntry[]> {
  const handles = await visibleIn(folder);
  const files = handles.flatMap((handle) =>
    handle.kind === 'file' ? { path: path + handle.name, name: handle.name, handle, depth } : [],
  );
  if (depth === DEEPEST) return files;
  const inner = handles.map(async (handle) => {
    if (handle.kind === 'file') return [];
    try {
      return await filesIn(handle, `${path}${handle.name}/`, depth + 1);
    } catch (error) {
      // One closed folder is no reason to open nothing.
      console.warn(`[Tessaline] 读不到文件夹 ${path}${handle.name}：`, error);
      return [];
    }
  });
  return [...files, ...(await Promise.all(inner)).flat()];
}

/** Films lie at the top, or else in folders of seasons. Subtitles may lie deeper. */
export async function scanMediaFolder(folder: DesktopDirectoryHandle): Promise<MediaFiles> {
  const found = await filesIn(folder);
  const mediaDepth = found.some((entry) => entry.depth === 0 && isMediaFile(entry.name)) ? 0 : 1;
  const entries = found.filter((entry) => {
    if (kindOf(entry.name) === 'subtitle') return true;
    return entry.depth === (isMediaFile(entry.name) ? mediaDepth : 0);
  });
  return groupEntries(entries.map(({ depth: _, ...entry }) => entry));
}

// Files and folders on this machine, as the page sees them: the host reads them by their path.
import type { Bridge } from '../../../src/bridge/channels';
import type { FsErrorName, FsResult } from '../../../src/bridge/channels/fs';

export type HostFiles = Pick<Bridge['fs'], 'list' | 'stat' | 'read' | 'mediaUrl'>;

export interface DesktopFile {
  readonly path: string;
  readonly name: string;
  /** Bytes. */
  readonly size: number;
  /** Milliseconds since the epoch. */
  readonly lastModified: number;
  /** Plays the file in a media element. */
  readonly mediaUrl: string;
  readonly type: '';
  arrayBuffer(): Promise<ArrayBuffer>;
  text(): Promise<string>;
}

interface DesktopEntry {
  readonly name: string;
  readonly path: string;
  isSameEntry(other: DesktopHandle): Promise<boolean>;
  queryPermission(): Promise<PermissionState>;
  requestPermission(): Promise<PermissionState>;
}

export interface DesktopFileHandle extends DesktopEntry {
  readonly kind: 'file';
  getFile(): Promise<DesktopFile>;
}

export interface DesktopDirectoryHandle extends DesktopEntry {
  readonly kind: 'directory';
  /** Each of them lists the folder anew. */
  values(): AsyncIterable<DesktopHandle>;
  entries(): AsyncIterable<[string, DesktopHandle]>;
  keys(): AsyncIterable<string>;
}

export type DesktopHandle = DesktopFileHandle | DesktopDirectoryHandle;

const hostError = (name: FsErrorName) => new DOMException(name, name);

/** The value, or an error that is named after what kept the host from it. */
function valueIn<T>(result: FsResult<T>): T {
  if (!result.ok) throw hostError(result.error);
  return result.value;
}

const nameOf = (path: string) => path.split(/[\\/]/).findLast((part) => part !== '') ?? path;

/** Windows paths are joined as they are written. */
export function childPath(folder: string, name: string): string {
  const separator = folder.includes('\\') && !folder.includes('/') ? '\\' : '/';
  return folder.endsWith(separator) ? folder + name : folder + separator + name;
}

const pathOfHandle = (handle: object): string | null =>
  'path' in handle && typeof handle.path === 'string' ? handle.path : null;

function entryOf(path: string, files: HostFiles): DesktopEntry {
  // A file that is gone isn't forbidden: reading it tells what has become of it.
  async function queryPermission(): Promise<PermissionState> {
    const found = await files.stat(path);
    return !found.ok && found.error === 'NotAllowedError' ? 'denied' : 'granted';
  }
  return {
    name: nameOf(path),
    path,
    isSameEntry: async (other) => pathOfHandle(other) === path,
    queryPermission,
    requestPermission: queryPermission,
  };
}

export function desktopFileHandle(path: string, files: HostFiles): DesktopFileHandle {
  const entry = entryOf(path, files);
  const read = async () => valueIn(await files.read(path));
  return {
    ...entry,
    kind: 'file',
    async getFile() {
      const [stat, mediaUrl] = await Promise.all([files.stat(path), files.mediaUrl(path)]);
      const { size, mtime } = valueIn(stat);
      return {
        path,
        name: entry.name,
        size,
        lastModified: mtime,
        mediaUrl: valueIn(mediaUrl),
        type: '',
        arrayBuffer: async () => (await read()).slice().buffer,
        text: async () => new TextDecoder().decode(await read()),
      };
    },
  };
}

export function desktopDirectoryHandle(path: string, files: HostFiles): DesktopDirectoryHandle {
  async function* values(): AsyncGenerator<DesktopHandle> {
    for (const { name, dir } of valueIn(await files.list(path))) {
      const child = childPath(path, name);
      yield dir ? desktopDirectoryHandle(child, files) : desktopFileHandle(child, files);
    }
  }
  return {
    ...entryOf(path, files),
    kind: 'directory',
    values,
    async *entries() {
      for await (const handle of values()) yield [handle.name, handle];
    },
    async *keys() {
      for await (const { name } of values()) yield name;
    },
  };
}

/** For files that a drop or the system hands over. */
export const handlesOfPaths = (
  paths: readonly string[],
  files: HostFiles,
): Promise<readonly DesktopHandle[]> =>
  Promise.all(
    paths.map(async (path) => {
      // One that is gone tells so when it is opened.
      const found = await files.stat(path);
      const isFolder = found.ok && found.value.dir;
      return isFolder ? desktopDirectoryHandle(path, files) : desktopFileHandle(path, files);
    }),
  );

import {
  episodeFullTitle,
  episodeLabel,
  folderOf,
  isCoverName,
  isOtherSubtitle,
  kindOf,
  pairSubtitles,
  spansFolders,
} from '../../../src/local/films';
import type { DesktopPickers } from './chooseFiles';
import type { DesktopFileHandle, DesktopHandle } from './filesAndFolders';
import { type FilmRecords, type FolderRecord, localEpisodeId } from './filmRecords';
import { type FolderHandle, isFileList } from './folderHandles';
import { type FolderEntry, groupFiles, type MediaFiles, scanMediaFolder } from './scanMediaFolder';
import { showNameOf } from './showName';

type Source = FolderRecord<FolderHandle>;

/** A film or a recording of an opened source. */
export interface OpenedMedia {
  readonly id: string;
  readonly path: string;
  readonly name: string;
  /** Short, for a list under the source's name, in the interface's language of the moment. */
  readonly label: string;
  /** Stands alone. */
  readonly title: string;
  readonly kind: 'audio' | 'video';
  readonly file: FolderEntry;
  /** The subtitle files that belong to it. */
  readonly subs: readonly FolderEntry[];
}

export interface OpenedFolder {
  readonly record: Source;
  /** Empty for single files that belong to no show. */
  readonly showName: string;
  /** In the order of the episodes. */
  readonly episodes: readonly OpenedMedia[];
  /** Those of them that the learner has opened now: a set of files brings its earlier ones along. */
  readonly chosen: readonly OpenedMedia[];
  readonly subs: readonly FolderEntry[];
  readonly cover: FolderEntry | null;
}

/** Why nothing was opened. "emptyFiles" is said of chosen files, "empty" of a folder. */
export type OpenFailure = 'denied' | 'missing' | 'cancelled' | 'empty' | FilesFailure;
type FilesFailure = 'archive' | 'otherSubtitles' | 'emptyFiles';

/** What is wrong with files that are neither films nor their subtitles. */
export function failureOfFiles(files: readonly { readonly name: string }[]): FilesFailure {
  if (files.some(({ name }) => kindOf(name) === 'archive')) return 'archive';
  return files.some(({ name }) => isOtherSubtitle(name)) ? 'otherSubtitles' : 'emptyFiles';
}

export type OpenResult =
  | { readonly ok: true; readonly source: OpenedFolder }
  | { readonly ok: false; readonly reason: OpenFailure };

/** "missing" also when the source is unknown. */
export type FolderPermission = PermissionState | 'missing';

export interface OpenedFolders {
  pickFolder(): Promise<OpenResult>;
  pickFiles(): Promise<OpenResult>;
  /**
   * The first folder among them, or else all files together. `episodeId` is for a recording that is
   * the same in whichever file it comes.
   */
  openHandles(handles: readonly DesktopHandle[], episodeId?: string): Promise<OpenResult>;
  openRecent(sourceId: string): Promise<OpenResult>;
  /** Whether a source could be opened. */
  permission(sourceId: string): Promise<FolderPermission>;
}

const failed = (reason: OpenFailure): OpenResult => ({ ok: false, reason });

/** Asks the learner where the platform wants that. */
async function allow(handle: DesktopHandle): Promise<PermissionState> {
  const state = await handle.queryPermission();
  return state === 'prompt' ? handle.requestPermission() : state;
}

const errorName = (error: unknown) => (error instanceof Error ? error.name : '');

const isRefusal = (error: unknown) =>
  ['NotAllowedError', 'SecurityError'].includes(errorName(error));

/** What reading files gave, or why it could not be done. */
async function orFailure<T>(read: () => Promise<T> | T): Promise<T | OpenFailure> {
  try {
    return await read();
  } catch (error) {
    return isRefusal(error) ? 'denied' : 'missing';
  }
}

const handlesIn = (handle: FolderHandle): readonly DesktopHandle[] =>
  isFileList(handle) ? handle : [handle];

/** What a source is known by: the folder, or the first episode of a set of files. */
const representativeOf = (handle: FolderHandle): DesktopHandle | undefined =>
  isFileList(handle) ? groupFiles(handle).media[0]?.handle : handle;

function coverAmong(images: readonly FolderEntry[]): FolderEntry | null {
  const named = images.find(({ name }) => isCoverName(name));
  return named ?? (images.length === 1 ? images[0] : undefined) ?? null;
}

/** The files to keep of a set that is opened again, and those of them that are there now. */
async function mergeFileSets(
  chosen: readonly DesktopFileHandle[],
  earlier: readonly DesktopFileHandle[],
) {
  const states = await Promise.all(
    earlier.map(async (handle) => {
      const same = await Promise.all(chosen.map((each) => each.isSameEntry(handle)));
      if (same.includes(true)) return 'gone'; // chosen again
      if ((await handle.queryPermission()) !== 'granted') return 'later';
      try {
        await handle.getFile();
        return 'usable';
      } catch (error) {
        return errorName(error) === 'NotFoundError' ? 'gone' : 'later';
      }
    }),
  );
  const inState = (...wanted: readonly string[]) =>
    earlier.filter((_, index) => wanted.includes(states[index] ?? ''));
  return {
    kept: [...chosen, ...inState('usable', 'later')],
    present: [...chosen, ...inState('usable')],
  };
}

interface SizedEntry {
  readonly entry: FolderEntry;
  readonly size: number;
}

/** One film that is gone is no reason to close the others. Fails when none can be read. */
async function readSizes(media: readonly FolderEntry[]): Promise<readonly SizedEntry[]> {
  const results = await Promise.allSettled(
    media.map(async (entry) => ({ entry, size: (await entry.handle.getFile()).size })),
  );
  const sized = results.flatMap((result) => (result.status === 'fulfilled' ? result.value : []));
  const failure = results.find((result) => result.status === 'rejected');
  if (sized.length === 0 && failure) throw failure.reason;
  return sized;
}

async function episodesOf(
  media: readonly SizedEntry[],
  subs: readonly FolderEntry[],
  showName: string,
  episodeId?: string,
): Promise<readonly OpenedMedia[]> {
  const entries = media.map(({ entry }) => entry);
  const pairs = pairSubtitles(entries, subs);
  const hasFolders = spansFolders(entries.map(({ path }) => path));
  return Promise.all(
    media.map(async ({ entry: file, size }) => {
      const { path, name } = file;
      const folder = hasFolders ? folderOf(path) : undefined;
      const label = episodeLabel(name, showName, folder);
      return {
        id: episodeId ?? (await localEpisodeId(name, size)),
        path,
        name,
        get label() {
          return label();
        },
        title: episodeFullTitle(name, showName, folder),
        kind: kindOf(name) === 'audio' ? 'audio' : 'video',
        file,
        subs: pairs.get(file) ?? [],
      } as const;
    }),
  );
}

/** What was opened plays all the same. */
const notNoted = (error: unknown): undefined =>
  void console.warn('[Tessaline] 读写打开过的来源失败：', error);

/** What is known of a source before its files are read. */
interface KnownBefore {
  readonly stored?: Source;
  readonly episodeId?: string;
}

/** Turns what the learner opens into episodes with their subtitles, and remembers it. */
export function createOpenedFolders({
  filmRecords,
  pickers,
  now = Date.now,
}: {
  readonly filmRecords: FilmRecords<FolderHandle>;
  readonly pickers: Pick<DesktopPickers, 'pickFolder' | 'pickFiles'>;
  readonly now?: () => number;
}): OpenedFolders {
  async function findRecord(handle: FolderHandle): Promise<Source | undefined> {
    const wanted = representativeOf(handle);
    const sources = await filmRecords.recentFolders();
    for (const source of sources) {
      const known = representativeOf(source.handle);
      if (wanted && known?.kind === wanted.kind && (await known.isSameEntry(wanted))) return source;
    }
    return undefined;
  }

  async function remember(handle: FolderHandle, files: MediaFiles): Promise<Source> {
    const openedAt = now();
    const source: Source = {
      id: crypto.randomUUID(),
      kind: isFileList(handle) ? 'files' : 'folder',
      name: isFileList(handle) ? (files.media[0]?.name ?? '') : handle.name,
      handle: isFileList(handle)
        ? [...files.media, ...files.subs, ...files.images].map((entry) => entry.handle)
        : handle,
      addedAt: openedAt,
      openedAt,
      lastOffsetMs: 0,
    };
    await filmRecords.putFolder(source).catch(notNoted);
    return source;
  }

  async function touch(source: Source, change: Partial<Pick<Source, 'handle'>>): Promise<Source> {
    const patch = { openedAt: now(), ...change };
    await filmRecords.touchFolder(source.id, patch).catch(notNoted);
    return { ...source, ...patch };
  }

  async function open(
    handle: FolderHandle,
    { stored, episodeId }: KnownBefore = {},
  ): Promise<OpenResult> {
    const isSet = isFileList(handle);
    const found = await orFailure(() => (isSet ? groupFiles(handle) : scanMediaFolder(handle)));
    if (typeof found === 'string') return failed(found);
    if (found.media.length === 0) {
      if (isSet) return failed(failureOfFiles(handle));
      return failed(found.archives > 0 ? 'archive' : 'empty');
    }

    const known = stored ?? (await findRecord(handle).catch(notNoted));
    const merged =
      isSet && !stored && known && isFileList(known.handle)
        ? await mergeFileSets(handle, known.handle)
        : null;
    const files = merged ? groupFiles(merged.present) : found;
    const media = await orFailure(() => readSizes(files.media));
    if (typeof media === 'string') return failed(media);

    const record = known
      ? await touch(known, merged ? { handle: merged.kept } : {})
      : await remember(handle, files);
    const showName = showNameOf(record.handle);
    const episodes = await episodesOf(media, files.subs, showName, episodeId);
    const named = episodes.map(({ id, path, name }) => ({ episodeId: id, path, name }));
    await filmRecords.upsertEpisodes(record.id, named, now()).catch(notNoted);
    const opened = new Set(found.media.map((entry) => entry.handle.path));
    const chosen = episodes.filter(({ file }) => opened.has(file.handle.path));
    return {
      ok: true,
      source: {
        record,
        showName,
        episodes,
        chosen,
        subs: files.subs,
        cover: coverAmong(files.images),
      },
    };
  }

  async function openPicked(pick: () => Promise<FolderHandle>): Promise<OpenResult> {
    let handle: FolderHandle;
    try {
      handle = await pick();
    } catch (error) {
      if (errorName(error) === 'AbortError') return failed('cancelled');
      if (isRefusal(error)) return failed('denied');
      throw error;
    }
    return open(handle);
  }

  async function permission(sourceId: string): Promise<FolderPermission> {
    try {
      const source = await filmRecords.getFolder(sourceId);
      const handles = source ? handlesIn(source.handle) : [];
      if (handles.length === 0) return 'missing';
      const states = await Promise.all(handles.map((handle) => handle.queryPermission()));
      return (
        states.find((state) => state === 'denied') ??
        states.find((state) => state === 'prompt') ??
        'granted'
      );
    } catch {
      return 'missing';
    }
  }

  return {
    pickFolder: () => openPicked(pickers.pickFolder),
    pickFiles: () => openPicked(pickers.pickFiles),
    openHandles: (handles, episodeId) =>
      open(
        handles.find((handle) => handle.kind === 'directory') ??
          handles.filter((handle) => handle.kind === 'file'),
        { episodeId },
      ),
    async openRecent(sourceId) {
      const source = await filmRecords.getFolder(sourceId);
      const handles = source ? handlesIn(source.handle) : [];
      if (!source || handles.length === 0) return failed('missing');
      const states = await orFailure(() => Promise.all(handles.map(allow)));
      if (typeof states === 'string') return failed(states);
      const isAllowed = states.every((state) => state === 'granted');
      return isAllowed ? open(source.handle, { stored: source }) : failed('denied');
    },
    permission,
  };
}

/*
 * Answers the page's requests to pick, list, read, play, reveal and save files. Picking and
 * dropping add paths to the grants; the channels that take a path go through `guard`, which checks
 * those grants before anything touches the disk. Failures there become error names instead of
 * rejections, so the page never sees the message of a system error. Saving goes by the dialog
 * alone and adds no grant.
 */
import { stat } from 'node:fs/promises';
import { type BaseWindow, BrowserWindow, ipcMain, type OpenDialogOptions, shell } from 'electron';
import type { CallChannel } from '../../src/bridge/channel';
import {
  fs as channels,
  type FileStat,
  type FsErrorName,
  type FsResult,
  type PickKind,
} from '../../src/bridge/channels/fs';
import { isTextList, isTextWithin } from '../../src/outsideData/checks';
import { answerCall, createAnswer, type HostIpc, readEach } from '../bridge/hostChannels';
import { mt } from '../uiLang';
import { type FileGrants, grantReal } from './fileAccess';
import { pickPaths, pickTarget, saveTo } from './fileDialogs';
import { LARGEST_SUBTITLES_BYTES } from './largestSubtitles';
import { list } from './listFolder';
import { readWhole } from './readWhole';
import { withNearbySubs } from './subtitlesBesideFilms';

/** Characters, not bytes. */
const SAVE_LIMIT = 32 * 1024 * 1024;
const SAVE_NAME_LIMIT = 200;
const SUB_EXTENSIONS = ['srt', 'ass', 'ssa', 'vtt'];

/**
 * The keys are also the list of kinds that a page may ask for.
 */
const PICK: Readonly<Record<PickKind, OpenDialogOptions>> = {
  folder: { properties: ['openDirectory'] },
  files: { properties: ['openFile', 'multiSelections'] },
  subs: {
    properties: ['openFile'],
    filters: [{ name: '字幕文件', extensions: SUB_EXTENSIONS }],
  },
};

/**
 * Own properties only: with `in`, "constructor" would pass as a kind.
 */
const isPickKind = (kind: unknown): kind is PickKind =>
  typeof kind === 'string' && Object.hasOwn(PICK, kind);

interface FileIpcOptions {
  /** The size that a file will have once its download is done. */
  readonly finalSizeOf?: (path: string) => number | undefined;
  readonly ipc?: HostIpc;
}

/**
 * Errors raised here or in `readWhole` have no code and end as NotReadableError.
 */
function errorName(error: unknown): FsErrorName {
  const { code } = error as NodeJS.ErrnoException;
  if (code === 'ENOENT' || code === 'ENOTDIR') return 'NotFoundError';
  return code === 'EACCES' || code === 'EPERM' ? 'NotAllowedError' : 'NotReadableError';
}

// no-i18n: the page only learns that the file is not readable
async function read(path: string): Promise<Uint8Array<ArrayBuffer>> {
  const bytes = await readWhole(path, LARGEST_SUBTITLES_BYTES);
  if (!bytes) throw new Error('文件太大');
  return bytes;
}

/**
 * The filter names are translated when the dialog opens, not when the module loads.
 */
async function pickFrom(window: BaseWindow | null, kind: PickKind): Promise<readonly string[]> {
  const { filters, ...preset } = PICK[kind];
  const options = {
    ...preset,
    ...(filters && { filters: filters.map((filter) => ({ ...filter, name: mt(filter.name) })) }),
  };
  return pickPaths(window, options);
}

async function saveFrom(window: BaseWindow | null, name: string, text: string): Promise<boolean> {
  // "words.csv" gives "csv" and "a.tar.gz" gives "gz". A name such as ".profile" has nothing
  // before its dot and gets no filter.
  const extension = /[^.]\.([^.]+)$/.exec(name)?.[1];
  const options = {
    defaultPath: name,
    ...(extension && { filters: [{ name: extension.toUpperCase(), extensions: [extension] }] }),
  };
  const target = await pickTarget(window, options);
  if (target === null) return false;
  await saveTo(target, text);
  return true;
}

/**
 * The name is only a suggestion for the dialog, so it must not carry a folder of its own.
 */
const isBareName = (name: unknown): name is string =>
  isTextWithin(name, 1, SAVE_NAME_LIMIT) && !/[\\/]/.test(name) && !['.', '..'].includes(name);
const isSavable = (text: unknown): text is string => isTextWithin(text, 0, SAVE_LIMIT);

export function registerFileIpc(
  grants: FileGrants,
  parentWindow: () => BaseWindow | null,
  { finalSizeOf, ipc = ipcMain }: FileIpcOptions,
): void {
  /** Answers for granted paths only. Links in a granted folder are the learner's own. */
  function guard<T>(
    channel: CallChannel<[path: string], FsResult<T>>,
    run: (path: string) => Promise<T> | T,
  ) {
    // A path that is not text becomes an empty one, so the page gets NotAllowedError and not a
    // rejection.
    answerCall(
      ipc,
      channel,
      { read: ([path]): [string] => [typeof path === 'string' ? path : ''] },
      async ([path]): Promise<FsResult<T>> => {
        if (!grants.allowed(path)) return { ok: false, error: 'NotAllowedError' };
        try {
          // The `await` keeps a rejected promise inside this `try`; returned bare, it would pass
          // the `catch`.
          return { ok: true, value: await run(path) };
        } catch (error) {
          return { ok: false, error: errorName(error) };
        }
      },
    );
  }

  /** Nothing for a file that we are still loading: it will be what was announced. */
  async function versionOf(path: string): Promise<string | undefined> {
    // Without a version, `mediaToken` keeps the known token, so playback under that address goes
    // on while the file grows.
    if (finalSizeOf?.(path) !== undefined) return undefined;
    const found = await stat(path).catch(() => undefined);
    return found && `${found.size}|${found.mtimeMs}`;
  }

  // Grants the files one by one, never their folder. The given paths stay first, in their order.
  async function grantWithSubtitles(paths: readonly string[]): Promise<readonly string[]> {
    const all = await withNearbySubs(paths);
    await Promise.all(all.map((path) => grantReal(grants, path)));
    return all;
  }

  guard(channels.list, list);
  // Gives the announced size of a growing file, but the time that is on disk now.
  guard(channels.stat, async (path): Promise<FileStat> => {
    const found = await stat(path);
    return {
      size: finalSizeOf?.(path) ?? found.size,
      mtime: found.mtimeMs,
      dir: found.isDirectory(),
    };
  });
  guard(channels.read, read);
  guard(
    channels.mediaUrl,
    async (path) => `app://media/${grants.mediaToken(path, await versionOf(path))}`,
  );
  guard(channels.reveal, (path) => shell.showItemInFolder(path));

  const answer = createAnswer(ipc);
  answer(channels.pick, [isPickKind], async (kind) => {
    const paths = await pickFrom(parentWindow(), kind);
    if (paths.length === 0) return null;
    // Only films bring their neighbours along; a folder or a single subtitle file is granted as it
    // was picked.
    if (kind === 'files') return grantWithSubtitles(paths);
    await Promise.all(paths.map((path) => grantReal(grants, path)));
    return paths;
  });
  answer(channels.dropped, [isTextList], grantWithSubtitles);
  const saving = { read: readEach([isBareName, isSavable]) };
  // The dialog belongs to the window that asked, or to the parent window if the sender has none.
  answerCall(ipc, channels.saveText, saving, ([name, text], { sender }) =>
    saveFrom(BrowserWindow.fromWebContents(sender) ?? parentWindow(), name, text),
  );
}

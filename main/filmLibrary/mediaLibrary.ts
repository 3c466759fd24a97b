/*
 * Answers the windows' calls about the library: scans, the last result, thumbnails, and adding or
 * removing folders. The list of roots lives in the store and is read again for each use. A scan
 * gets a short-lived worker, while one lasting worker watches the folders and sends news that
 * marks the scanner dirty or tells the windows. No scan starts from here unless a window asks for
 * one.
 */
import { dirname, join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { type BrowserWindow, ipcMain } from 'electron';
import { library as channels } from '../../src/bridge/channels/library';
import type { LibraryProgress } from '../../src/local/films';
import { isText } from '../../src/outsideData/checks';
import {
  answerCall,
  createAnswer,
  type HostIpc,
  readEach,
  tellWindows,
} from '../bridge/hostChannels';
import type { KvStore } from '../data/kv';
import { type FileGrants, grantReal } from '../files/fileAccess';
import { pickPaths } from '../files/fileDialogs';
import type { HostFamily, StartedFamily } from '../host';
import { createJobRunner } from '../threads';
import { mt } from '../uiLang';
import { findThumb, isJpegAddress, readImage, saveThumb } from './keptThumbnails';
import { createScanner, rootsOf, type ScannerDeps, saveRoots } from './libraryFolders';
import type { ScanJobs } from './scanWorker';
import type { WatchJobs, WatchNews } from './watchWorker';

/** The first pages have more urgent things to read. */
const STARTUP_WATCH_MS = 2000;

interface LibraryDeps {
  readonly kv: KvStore;
  readonly grants: FileGrants;
  readonly window: () => BrowserWindow | null;
  readonly thumbsDir: string;
  readonly threadDir: string;
  readonly ipc?: HostIpc;
}

/** Each scan has a thread of its own, which takes its memory with it. */
const lookInThread =
  (threadDir: string): ScannerDeps['look'] =>
  async (roots, onProgress) => {
    const thread = createJobRunner<ScanJobs>({
      start: () => new Worker(join(threadDir, 'mediaLibrary.js')),
      onTold: (news) => onProgress(news as LibraryProgress),
    });
    try {
      return await thread.run('scan', roots);
    } finally {
      // Runs after a failed scan too, so that no thread outlives its scan.
      thread.stop();
    }
  };

function registerMediaLibrary(deps: LibraryDeps): Required<Pick<StartedFamily, 'close'>> {
  const { kv, grants, window, thumbsDir, threadDir, ipc = ipcMain } = deps;
  const scanner = createScanner({
    kv,
    look: lookInThread(threadDir),
    onProgress: (progress) => tellWindows(channels.onProgress, progress),
  });
  const watcher = createJobRunner<WatchJobs>({
    // The worker ignores changes below the folder it is given here. With thumbnails in
    // `userData/library-thumbs` that is `userData`, so saving a thumbnail does not count as a
    // change.
    start: () => new Worker(join(threadDir, 'libraryWatch.js'), { workerData: dirname(thumbsDir) }),
    onTold(news) {
      // 'changed' comes with each event, so a scan asked for meanwhile does not share a running
      // one that may have missed it. Windows hear only of 'settled', once things are quiet.
      if ((news as WatchNews) === 'changed') scanner.markDirty();
      else tellWindows(channels.onChanged);
    },
  });
  let isWatching = false;
  // Can be called again at will: `follow` keeps the watches it has. Once watching has begun an
  // empty list is sent as well, which ends the watch on the last folder removed.
  function followRoots() {
    const roots = rootsOf(kv);
    // Most people have no library, and need no thread for it.
    if (roots.length === 0 && !isWatching) return;
    isWatching = true;
    watcher.run('follow', roots).catch((error) => {
      console.warn('[Tessaline] 媒体库的变化看不到：', error);
    });
  }
  const firstWatch = setTimeout(followRoots, STARTUP_WATCH_MS);
  // The waiting timer alone must not keep the process alive.
  firstWatch.unref();

  function changeRoots(roots: readonly string[]) {
    // Saved first, because `followRoots` reads the list back from the store.
    saveRoots(kv, roots);
    scanner.markDirty();
    followRoots();
  }

  const answer = createAnswer(ipc);
  answer(channels.scan, [], () => {
    // Tries again the folders that could not be watched before, such as a disk that was not there.
    followRoots();
    return scanner.scan();
  });
  answer(channels.cached, [], scanner.cached);
  answer(channels.thumbGet, [isText], async (key) => {
    const file = await findThumb(thumbsDir, key);
    if (file === null) return null;
    grants.grant(thumbsDir);
    const token = grants.mediaToken(file);
    // A null token gives the same answer as a picture that was never kept.
    return token === null ? null : `app://media/${token}`;
  });
  answerCall(
    ipc,
    channels.thumbPut,
    { read: readEach([isText, isJpegAddress]), malformed: 'library: 截帧格式不对' },
    ([key, image]) => saveThumb(thumbsDir, key, readImage(image)),
  );
  answer(channels.add, [], async () => {
    const [folder] = await pickPaths(window(), {
      properties: ['openDirectory', 'createDirectory'],
      buttonLabel: mt('设为媒体库'),
    });
    // The dialog was closed without a choice.
    if (folder === undefined) return false;
    await grantReal(grants, folder);
    const roots = rootsOf(kv);
    // Choosing a listed folder again changes nothing in the list, yet the answer is still true.
    if (!roots.includes(folder)) changeRoots([...roots, folder]);
    return true;
  });
  answer(channels.remove, [isText], (path) => {
    changeRoots(rootsOf(kv).filter((root) => root !== path));
    return true;
  });

  return {
    close() {
      // Fired after closing, the timer would ask the stopped watcher for another job.
      clearTimeout(firstWatch);
      watcher.stop();
    },
  };
}

export const mediaLibrary: HostFamily = {
  name: 'media library',
  start: ({ kv, grants, window, userData, threadDir }) =>
    registerMediaLibrary({
      kv,
      grants,
      window,
      thumbsDir: join(userData, 'library-thumbs'),
      threadDir,
    }),
};

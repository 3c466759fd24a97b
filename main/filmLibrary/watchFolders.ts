import { type FSWatcher, watch } from 'node:fs';
import { join, sep } from 'node:path';

/** Programs write many files one after another. */
const SETTLE_MS = 1500;

export interface FolderWatch {
  /** Watches these folders and no others. */
  follow(folders: readonly string[]): void;
}

const isHidden = (name: string) => name.split(/[\\/]/).some((part) => part.startsWith('.'));

interface FolderWatchDeps {
  /** Something changed within the folders. */
  readonly change: () => void;
  /** Nothing has changed any more for a while. */
  readonly settled: () => void;
  /** The application's own files: each look at the folders would change them again. */
  readonly ownFolder: string;
}

export function watchFolders({ change, settled, ownFolder }: FolderWatchDeps): FolderWatch {
  const watchers = new Map<string, FSWatcher>();
  let timer: NodeJS.Timeout | undefined;

  function changed() {
    change();
    clearTimeout(timer);
    timer = setTimeout(settled, SETTLE_MS);
    timer.unref();
  }

  function unwatch(folder: string) {
    watchers.get(folder)?.close();
    watchers.delete(folder);
  }

  const isOwn = (path: string) => (path + sep).startsWith(ownFolder + sep);

  function watchOne(folder: string) {
    const start = Date.now();
    try {
      const watcher = watch(folder, { recursive: true, persistent: false }, (_event, name) => {
        if (name === null || !(isHidden(name) || isOwn(join(folder, name)))) changed();
      });
      watcher.on('error', () => {
        unwatch(folder);
        // Some network disks cannot be watched: looking again would only fail again.
        if (Date.now() - start > SETTLE_MS) changed();
      });
      watchers.set(folder, watcher);
    } catch {
      // A disk that is not there. The next scan tries again.
    }
  }

  return {
    follow(folders) {
      for (const folder of watchers.keys()) if (!folders.includes(folder)) unwatch(folder);
      for (const folder of folders) if (!watchers.has(folder)) watchOne(folder);
    },
  };
}

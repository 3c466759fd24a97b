import { type FSWatcher, watch } from 'node:fs';

/** Programs write many files one after another. */
const SETTLE_MS = 1500;

export interface FolderWatch {
  /** Watches these folders and no others. */
  follow(folders: readonly string[]): void;
  close(): void;
}

const isHidden = (name: string) => name.split(/[\\/]/).some((part) => part.startsWith('.'));

/** Tells at once that something changed within the folders, and once more when it has settled. */
export function watchFolders(on: {
  readonly change: () => void;
  readonly settled: () => void;
}): FolderWatch {
  const watchers = new Map<string, FSWatcher>();
  let timer: NodeJS.Timeout | undefined;

  function changed() {
    on.change();
    clearTimeout(timer);
    timer = setTimeout(on.settled, SETTLE_MS);
    timer.unref();
  }

  function unwatch(folder: string) {
    watchers.get(folder)?.close();
    watchers.delete(folder);
  }

  function watchOne(folder: string) {
    try {
      const watcher = watch(folder, { recursive: true, persistent: false }, (_event, name) => {
        if (name === null || !isHidden(name)) changed();
      });
      watcher.on('error', () => {
        unwatch(folder);
        changed();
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
    close() {
      clearTimeout(timer);
      for (const folder of [...watchers.keys()]) unwatch(folder);
    },
  };
}

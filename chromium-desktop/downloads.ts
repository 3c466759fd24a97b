// A session's download manager.
import { rmSync } from 'node:fs';
import type { CreateInterruptedDownloadOptions } from 'electron';
import { appEvents } from './appEvents';
import { DownloadItem } from './downloadItem';
import type { RequestHooks } from './webRequest';

const unfinished = new Set<DownloadItem>();

// The framework deletes what it has not finished when the application ends.
appEvents.on('quit', () => {
  for (const { partPath } of unfinished) if (partPath) rmSync(partPath, { force: true });
});

function follow(item: DownloadItem): DownloadItem {
  unfinished.add(item);
  return item.once('done', () => unfinished.delete(item));
}

export interface Downloads {
  downloadURL(url: string): void;
  /** The item waits to be resumed. */
  createInterruptedDownload(options: CreateInterruptedDownloadOptions): void;
}

/** `announce` tells the host of an item before anything is written. */
export const createDownloads = (
  hooks: RequestHooks,
  announce: (item: DownloadItem) => void,
): Downloads => ({
  downloadURL(url) {
    const item = follow(
      new DownloadItem(hooks, { urlChain: [new URL(url).href], offset: 0, length: 0 }),
    );
    item.start(() => announce(item));
  },
  createInterruptedDownload(options) {
    const { path, urlChain, offset, length } = options;
    if (!path || urlChain.length === 0 || length === 0) {
      throw new Error('Must pass non-empty path, urlChain and length.');
    }
    if (offset >= length) throw new Error('Must pass an offset value less than length.');
    announce(follow(new DownloadItem(hooks, options)));
  },
});

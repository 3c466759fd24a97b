import type { Worker } from 'node:worker_threads';
import { createJobRunner } from '../../threads';
import type { LibraryJobs } from './library';
import type { Library } from './readerStore';

export interface LibraryThread extends Library {
  stop(): void;
}

type Jobs = { readonly [Name in keyof LibraryJobs]: LibraryJobs[Name] };

/** `start` runs `libraryWorker` over the database's file. */
export function startLibraryThread(start: () => Worker): LibraryThread {
  // All jobs go in at once: a search need not wait until a whole feed is in the index.
  const { run, stop } = createJobRunner<Jobs>({ start, atOnce: Number.POSITIVE_INFINITY });
  run('mend').catch((error: unknown) => {
    console.warn('[Tessaline] 搜索索引没补全：', error);
  });
  return {
    saveFeed: (...args) => run('saveFeed', ...args),
    saveBrowsed: (...args) => run('saveBrowsed', ...args),
    removeSource: (key) => run('removeSource', key),
    indexLines: (...args) => run('indexLines', ...args),
    search: (words) => run('search', words),
    searchTitles: (words) => run('searchTitles', words),
    searchBodyPage: (...args) => run('searchBodyPage', ...args),
    quotes: (itemKeys) => run('quotes', itemKeys),
    lines: (itemKey) => run('lines', itemKey),
    lineSample: () => run('lineSample'),
    stop,
  };
}

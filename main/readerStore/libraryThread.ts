import type { Worker } from 'node:worker_threads';
import { createJobRunner, type JobRunner } from '../threads';
import { isDamage } from './damagedDatabase';
import type { Turns } from './hostWritesFirst';
import type { LibraryJobs } from './library';
import type { ItemLists, Library } from './readerStore';

export interface LibraryThread extends Library {
  stop(): void;
}

const LISTS = new Set<string>([
  'unreadItems',
  'continuing',
  'allItems',
  'sourceItems',
  'itemChanges',
] satisfies (keyof ItemLists)[]);

type Jobs = { readonly [Name in keyof LibraryJobs]: LibraryJobs[Name] };

/** What `libraryWorker` is started with. */
export interface LibraryPlace {
  readonly file: string;
  readonly turns: Turns;
}

export interface LibraryThreadDeps {
  /** Runs `libraryWorker`. */
  readonly startWorker: (place: LibraryPlace) => Worker;
  /** The database has turned out to be damaged, maybe while a list of items was read. */
  readonly onDamage: (error: Error, isList: boolean) => void;
}

export function startLibraryThread(
  place: LibraryPlace,
  { startWorker, onDamage }: LibraryThreadDeps,
): LibraryThread {
  const start = () => startWorker(place);
  function createRunner(atOnce?: number): Pick<JobRunner<Jobs>, 'run' | 'stop'> {
    const runner = createJobRunner<Jobs>({ start, atOnce });
    return {
      run: (job, ...args) =>
        runner.run(job, ...args).catch((error: unknown) => {
          if (isDamage(error)) onDamage(error, LISTS.has(job));
          throw error;
        }),
      stop: runner.stop,
    };
  }
  // All jobs go in at once: a list need not wait until a whole feed is in the index.
  const library = createRunner(Number.POSITIVE_INFINITY);
  // A common word takes half a second, and no list should wait for that.
  const search = createRunner();
  library.run('mend').catch((error: unknown) => {
    console.warn('[Tessaline] 搜索索引没补全：', error);
  });
  return {
    saveFeed: (...args) => library.run('saveFeed', ...args),
    saveBrowsed: (...args) => library.run('saveBrowsed', ...args),
    joinSources: () => library.run('joinSources'),
    removeSource: (key) => library.run('removeSource', key),
    markAllRead: (sourceKey) => library.run('markAllRead', sourceKey),
    indexLines: (...args) => library.run('indexLines', ...args),
    unreadItems: (keep) => library.run('unreadItems', keep),
    continuing: () => library.run('continuing'),
    allItems: () => library.run('allItems'),
    sourceItems: (sourceKey) => library.run('sourceItems', sourceKey),
    itemChanges: (...args) => library.run('itemChanges', ...args),

    search: (words) => search.run('search', words),
    searchTitles: (words) => search.run('searchTitles', words),
    searchBodyPage: (...args) => search.run('searchBodyPage', ...args),
    quotes: (itemKeys) => search.run('quotes', itemKeys),
    lines: (itemKey) => library.run('lines', itemKey),
    lineSample: () => search.run('lineSample'),
    stop() {
      library.stop();
      search.stop();
    },
  };
}

/*
 * Offers the store's jobs to the host and has worker threads do them. Two runners share the work,
 * so that a slow search holds up neither feeds nor lists. Failures in both pass through the same
 * handler in `createRunner`, which reports damage to the database and then lets the caller have
 * the error as well. Starting the thread also sends off `mend`, before any other job.
 */
import type { Worker } from 'node:worker_threads';
import { createJobRunner, type JobRunner } from '../../threads';
import { isDamage } from '../database/damagedDatabase';
import type { Turns } from '../database/hostWritesFirst';
import type { ItemLists, StoreJobs } from '../readerStore';
import type { AllStoreJobs } from './storeJobs';

export interface StoreThread extends StoreJobs {
  stop(): void;
}

/**
 * `satisfies` refuses a name that is no list, but does not notice one that is missing here. Damage
 * found by such a list would be reported with `isList` false.
 */
const LISTS = new Set<string>([
  'unreadItems',
  'continuing',
  'allItems',
  'sourceItems',
  'itemChanges',
] satisfies (keyof ItemLists)[]);

/**
 * Mapped into a type alias because an interface cannot be assigned to a type with an index
 * signature, while an alias can.
 */
type Jobs = { readonly [Name in keyof AllStoreJobs]: AllStoreJobs[Name] };

/** What `storeWorker` is started with. */
export interface StorePlace {
  readonly file: string;
  readonly turns: Turns;
}

export interface StoreThreadDeps {
  /** Runs `storeWorker`. */
  readonly startWorker: (place: StorePlace) => Worker;
  /** The database has turned out to be damaged, maybe while a list of items was read. */
  readonly onDamage: (error: Error, isList: boolean) => void;
}

export function startStoreThread(
  place: StorePlace,
  { startWorker, onDamage }: StoreThreadDeps,
): StoreThread {
  const start = () => startWorker(place);
  // Without `atOnce` the runner's own default applies.
  function createRunner(atOnce?: number): Pick<JobRunner<Jobs>, 'run' | 'stop'> {
    const runner = createJobRunner<Jobs>({ start, atOnce });
    return {
      run: (job, ...args) =>
        runner.run(job, ...args).catch((error: unknown) => {
          // Thrown on in any case: `onDamage` is told in addition, and the caller's promise still
          // rejects.
          if (isDamage(error)) onDamage(error, LISTS.has(job));
          throw error;
        }),
      stop: runner.stop,
    };
  }
  // All jobs go in at once: a list need not wait until a whole feed is in the index.
  const feedsAndLists = createRunner(Number.POSITIVE_INFINITY);
  // A common word takes half a second, and no list should wait for that.
  const search = createRunner();
  // Nobody waits for this, and a failure is only logged, so the reader starts with an incomplete
  // index if need be. As the first job it is also first in the worker's queue of writes: a feed
  // saved right after the start waits for it, a list does not.
  feedsAndLists.run('mend').catch((error: unknown) => {
    console.warn('[Tessaline] 搜索索引没补全：', error);
  });
  return {
    saveFeed: (...args) => feedsAndLists.run('saveFeed', ...args),
    saveBrowsed: (...args) => feedsAndLists.run('saveBrowsed', ...args),
    joinSources: () => feedsAndLists.run('joinSources'),
    removeSource: (key) => feedsAndLists.run('removeSource', key),
    markAllRead: (sourceKey) => feedsAndLists.run('markAllRead', sourceKey),
    indexLines: (...args) => feedsAndLists.run('indexLines', ...args),
    unreadItems: (keep) => feedsAndLists.run('unreadItems', keep),
    continuing: () => feedsAndLists.run('continuing'),
    allItems: () => feedsAndLists.run('allItems'),
    sourceItems: (sourceKey) => feedsAndLists.run('sourceItems', sourceKey),
    itemChanges: (...args) => feedsAndLists.run('itemChanges', ...args),

    search: (words) => search.run('search', words),
    searchTitles: (words) => search.run('searchTitles', words),
    searchBodyPage: (...args) => search.run('searchBodyPage', ...args),
    quotes: (itemKeys) => search.run('quotes', itemKeys),
    // Goes with the lists, so that the lines of an item need not wait behind a search.
    lines: (itemKey) => feedsAndLists.run('lines', itemKey),
    lineSample: () => search.run('lineSample'),
    stop() {
      feedsAndLists.stop();
      search.stop();
    },
  };
}

import type { SourceRecord } from '../../../src/reader/records';
import type { AskFeedForNews } from './askFeedForNews';
import { DUE_AGAIN_MS, FIRST_REFRESH_MS, REFRESH_EVERY_MS } from './refreshTimes';
import type { ServiceParts } from './serviceParts';

export interface Refreshing {
  /** One source, or all; `isStale` leaves out those that were fetched lately. */
  refresh(sourceKey?: string, isStale?: boolean): Promise<void>;
  /** Asks one source for everything, also where it is now. */
  refreshWhole(sourceKey: string): Promise<void>;
  /** Refreshes from time to time, each time followed by `after`. Returns its undo. */
  startTimer(after: () => void): () => void;
  /** The source is going: what a refresh under way brings would bring it back. */
  forget(sourceKey: string): void;
}

type Task = () => Promise<void>;

export function createRefreshing(
  parts: Pick<ServiceParts, 'store' | 'icons' | 'queue' | 'shortQueue' | 'now' | 'changed'> & {
    readonly askFeedForNews: AskFeedForNews;
  },
): Refreshing {
  const { store, askFeedForNews, icons, queue, shortQueue, now, changed } = parts;

  /** One for each source that waits or is being refreshed: whoever asks for it shares it. */
  const tasks = new Map<string, Task>();

  /** A whole look takes the place of another one. */
  function taskFor(key: string, isWhole = false): Task {
    const known = tasks.get(key);
    if (known && !isWhole) return known;
    const isWanted = () => tasks.get(key) === task;
    async function refreshWithIcon() {
      try {
        await askFeedForNews(key, isWanted, isWhole);
        await icons.fillIcon(key);
      } finally {
        if (isWanted()) tasks.delete(key);
      }
    }
    let result: Promise<void> | undefined;
    const task = () => {
      result ??= refreshWithIcon();
      return result;
    };
    tasks.set(key, task);
    return task;
  }

  /** A time to come was noted while the clock was wrong, and says nothing. */
  function isFresh({ fetchedAt }: SourceRecord, forMs: number): boolean {
    const ageMs = now() - (fetchedAt ?? Number.NEGATIVE_INFINITY);
    return ageMs >= 0 && ageMs < forMs;
  }

  /** Leaves out what was fetched so lately. */
  async function refreshAll(freshMs: number) {
    const sources = store.sources();
    const due = sources.filter((source) => !isFresh(source, freshMs));
    // Sites that were down last time may take long to say so again: the others go first, and what
    // they brought is shown meanwhile.
    const failing = due.filter(({ lastError }) => lastError !== null);
    const healthy = due.filter(({ lastError }) => lastError === null);
    await Promise.all(healthy.map(({ key }) => queue(taskFor(key))));
    const withoutIcon = sources.filter(
      (source) => !due.includes(source) && icons.wantsIcon(source),
    );
    if (failing.length + withoutIcon.length === 0) return;
    changed();
    await Promise.all([
      ...failing.map(({ key }) => queue(taskFor(key))),
      ...withoutIcon.map(({ key }) => queue(() => icons.fillIcon(key))),
    ]);
  }

  return {
    async refresh(key, isStale = false) {
      const freshMs = isStale ? REFRESH_EVERY_MS : 0;
      await (key === undefined ? refreshAll(freshMs) : shortQueue(taskFor(key)));
      changed();
    },
    async refreshWhole(key) {
      await shortQueue(taskFor(key, true));
      changed();
    },
    forget: (key) => void tasks.delete(key),
    startTimer(after) {
      async function tick(freshMs: number) {
        try {
          await refreshAll(freshMs);
          changed();
          after();
        } catch (error) {
          console.warn('[Tessaline] 定时刷新出错：', String(error));
        }
      }
      const first = setTimeout(tick, FIRST_REFRESH_MS, REFRESH_EVERY_MS);
      const timer = setInterval(tick, REFRESH_EVERY_MS, DUE_AGAIN_MS);
      return () => {
        clearTimeout(first);
        clearInterval(timer);
      };
    },
  };
}

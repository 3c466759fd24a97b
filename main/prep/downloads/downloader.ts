import { linkSync, rmSync } from 'node:fs';
import { dirname } from 'node:path';
import type { DownloadItem, Session } from 'electron';
import { isForeignPage } from '../../../src/account/backend';
import { move } from '../../data/move';
import { remove } from '../../data/remove';
import { sizeOf } from '../files';
import { STOPPED } from '../media';
import { BLOCKED, type DownloadJob, followDownload, OFFLINE } from './followDownload';
import { canContinue } from './resumeState';

export interface Downloader {
  /** Loads a file and goes on with what is there of it. Fails with a code. */
  fetch(job: DownloadJob): Promise<void>;
  /** Whether this address may be loaded and answers with a file now. */
  canLoad(address: string): Promise<boolean>;
  /** Before the application ends: unfinished files would be deleted with it. */
  keepAll(): void;
  /** Ends the downloads that came by this address. */
  cancelWhere(address: string): void;
  /**
   * Gives up what was stopped halfway in a file or folder that is to go: it still has its file open,
   * and Windows deletes none of those.
   */
  abandon(path: string): Promise<void>;
}

/** Another name for an unfinished file, which survives the end of the application. */
export const keptPath = (file: string): string => `${file}.keep`;

const ANSWER_LIMIT_MS = 20_000;

type Follower = Pick<DownloadJob, 'onBytes' | 'onProgress' | 'onState'>;

interface Transfer {
  readonly done: Promise<void>;
  readonly followers: Set<Follower>;
  readonly stop: AbortController;
}

export function createDownloader(
  session: Session,
  allowed: (address: string) => Promise<boolean>,
): Downloader {
  /** Who waits for an item, by its save path or the address asked for. */
  const waiting = new Map<string, (item: DownloadItem) => void>();
  /** Items by their files. */
  const running = new Map<string, DownloadItem>();
  const paused = new Map<string, DownloadItem>();
  const transfers = new Map<string, Transfer>();

  /** Why these addresses can't be loaded now. A name that nobody knows says nothing against it. */
  async function refusalOf(addresses: readonly string[]): Promise<string | undefined> {
    const answers = await Promise.all(addresses.map(allowed));
    const refused = addresses[answers.indexOf(false)];
    if (refused === undefined) return undefined;
    return session.resolveHost(new URL(refused).hostname).then(
      () => BLOCKED,
      () => OFFLINE,
    );
  }

  /** Nothing where nobody answers, or a hotel's login page. Some servers call sound a page, too. */
  async function answerOf(address: string, mimeType = ''): Promise<Response | null> {
    if (!(await allowed(address))) return null;
    const headers = { range: 'bytes=0-0' };
    const signal = AbortSignal.timeout(ANSWER_LIMIT_MS);
    try {
      const response = await session.fetch(address, { headers, signal });
      await response.body?.cancel();
      return isForeignPage(response) && !/^text\/html\b/i.test(mimeType) ? null : response;
    } catch {
      return null;
    }
  }
  const canLoad = async (address: string) => (await answerOf(address))?.ok === true;
  const isReachable = async (address: string, mimeType: string) =>
    (await answerOf(address, mimeType)) !== null;

  session.on('will-download', (_event, item) => {
    const take =
      waiting.get(item.getSavePath()) ?? waiting.get(item.getURLChain()[0] ?? item.getURL());
    if (take) take(item);
    else item.cancel();
  });

  async function follow(item: DownloadItem, job: DownloadJob) {
    const { file } = job;
    running.set(file, item);
    paused.delete(file);
    try {
      await followDownload(item, job, refusalOf, isReachable);
    } catch (error) {
      // One that lost its connection has nothing to pause.
      if (item.isPaused() || item.canResume()) {
        paused.set(file, item);
        // Paused in its last moment, it may still come to its end.
        item.once('done', () => paused.delete(file));
      }
      throw error;
    } finally {
      running.delete(file);
    }
  }

  /** Asks for a download and takes it over in the moment in which the browser announces it. */
  function begin(
    key: string,
    job: DownloadJob,
    ask: () => void,
    prepare: (item: DownloadItem) => void,
  ) {
    const { stallMs, signal } = job;
    return new Promise<void>((resolve, reject) => {
      const forget = () => {
        clearTimeout(timer);
        signal?.removeEventListener('abort', stop);
        waiting.delete(key);
      };
      const giveUp = (reason: string) => {
        forget();
        reject(new Error(reason));
      };
      const stop = () => giveUp(STOPPED);
      const timer = setTimeout(() => giveUp('stalled'), stallMs);
      signal?.addEventListener('abort', stop);
      waiting.set(key, (item) => {
        forget();
        const followed = follow(item, job);
        prepare(item);
        resolve(followed);
      });
      ask();
    });
  }

  const fresh = (job: DownloadJob) =>
    begin(
      new URL(job.url).href,
      job,
      () => session.downloadURL(job.url),
      (item) => item.setSavePath(job.file),
    );

  /** Ends a paused download and deletes what is there of it. */
  async function drop(file: string, item: DownloadItem) {
    paused.delete(file);
    await new Promise((resolve) => item.once('done', resolve).cancel());
  }

  /** A way to go on with a download of this run or an earlier one, if there is one. */
  async function findRest(job: DownloadJob): Promise<(() => Promise<void>) | undefined> {
    const { file, resume } = job;
    const item = paused.get(file);
    if (item && (await sizeOf(file)) === undefined) {
      // Somebody has deleted what was there.
      await drop(file, item);
    } else if (item) {
      return () => {
        const followed = follow(item, job);
        item.resume();
        return followed;
      };
    }
    const kept = keptPath(file);
    // A run that was killed while it ended leaves both names, and moving one of them does nothing.
    await move(kept, file)
      .then(() => remove(kept))
      .catch(() => undefined);
    const offset = (await sizeOf(file)) ?? 0;
    if (!resume || offset === 0 || !canContinue(resume)) return undefined;
    if (offset === resume.length) {
      // The application ended just when the file was whole.
      return async () => {
        job.onBytes?.(offset, offset);
        job.onProgress?.(100);
      };
    }
    const stored = { ...resume, urlChain: [...resume.urlChain], path: file, offset };
    return () =>
      begin(
        file,
        job,
        () => session.createInterruptedDownload(stored),
        (begun) => begun.resume(),
      );
  }

  async function load(asked: DownloadJob) {
    let { resume } = asked;
    const job: DownloadJob = {
      ...asked,
      onState(next) {
        resume = next;
        asked.onState?.(next);
      },
    };
    const refusal = await refusalOf([job.url]);
    if (refusal) throw new Error(refusal);
    // A hotel's login page would be written over what is there.
    if (resume && !(await isReachable(job.url, resume.mimeType))) throw new Error('interrupted');
    // The way that it took before may be closed or expired by now; the address itself leads to a new
    // one. Only a tag tells whether the same file lies there.
    const anew = { urlChain: [new URL(job.url).href], lastModified: '' };
    for (const way of [{}, anew]) {
      const rest = resume && { ...resume, ...way };
      if (await refusalOf(rest?.urlChain ?? [])) continue;
      const goOn = await findRest({ ...job, resume: rest });
      if (job.signal?.aborted) throw new Error(STOPPED);
      if (!goOn) break;
      try {
        return await goOn();
      } catch (error) {
        if ((error as Error).message !== 'interrupted') throw error;
        // Without a connection, what is there of it is for the next time.
        if (!(await canLoad(job.url))) throw error;
      }
    }
    // The browser would delete the new file with the old download.
    const item = paused.get(job.file);
    if (item) await drop(job.file, item);
    await fresh(job);
  }

  /** Each file is loaded once, however many wait for it. */
  function transferOf(job: DownloadJob): Transfer {
    const known = transfers.get(job.file);
    if (known) return known;
    const followers = new Set<Follower>();
    const stop = new AbortController();
    const done = load({
      ...job,
      signal: stop.signal,
      onBytes(received, total) {
        for (const { onBytes } of followers) onBytes?.(received, total);
      },
      onProgress(percent) {
        for (const { onProgress } of followers) onProgress?.(percent);
      },
      onState(state) {
        for (const { onState } of followers) onState?.(state);
      },
    }).finally(() => transfers.delete(job.file));
    const transfer = { done, followers, stop };
    transfers.set(job.file, transfer);
    return transfer;
  }

  return {
    canLoad,
    async fetch(job) {
      const { signal } = job;
      if (signal?.aborted) throw new Error(STOPPED);
      const { done, followers, stop } = transferOf(job);
      followers.add(job);
      const leave = new Promise<never>((_, reject) => {
        signal?.addEventListener(
          'abort',
          () => {
            // Others may still want it. The last one to leave hears how it was left.
            if (followers.size === 1) stop.abort();
            else reject(new Error(STOPPED));
          },
          { once: true },
        );
      });
      try {
        await Promise.race([done, leave]);
      } finally {
        followers.delete(job);
      }
    },
    keepAll() {
      for (const [file, item] of [...running, ...paused]) {
        item.pause();
        try {
          rmSync(keptPath(file), { force: true });
          linkSync(file, keptPath(file));
        } catch (error) {
          console.warn('[Tessaline] 没保住下载到一半的文件：', file, error);
        }
      }
    },
    cancelWhere(address) {
      for (const [file, item] of [...running, ...paused]) {
        if (!item.getURLChain().includes(address)) continue;
        paused.delete(file);
        item.cancel();
      }
    },
    async abandon(path) {
      const left = [...paused].filter(([file]) => file === path || dirname(file) === path);
      await Promise.all(left.map(([file, item]) => drop(file, item)));
    },
  };
}

import { linkSync, rmSync } from 'node:fs';
import { dirname } from 'node:path';
import { setTimeout as delay } from 'node:timers/promises';
import type { DownloadItem } from 'electron';
import { isForeignPage } from '../../../src/account/secondServer';
import { move } from '../../data/move';
import { remove } from '../../data/remove';
import type { GuardedSession } from '../../network';
import { sizeOf } from '../files';
import { STOPPED } from '../media';
import {
  BLOCKED,
  type DownloadJob,
  followDownload,
  MOVED,
  OFFLINE,
  STALLED,
  type Tries,
} from './downloadWithRetries';
import { canContinue, isSamePlace, type Lead, resumeStateOf } from './resumeState';
import { SERVER_ANSWERS_WITHIN_MS } from './timeLimitsAndRetries';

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

/** The browser deletes what it hasn't finished, but only under the name that it knows. */
function keep(file: string) {
  rmSync(keptPath(file), { force: true });
  linkSync(file, keptPath(file));
}

/** Stopped downloads hold their connections, and the browser has six for each server. */
const MOST_PAUSED = 3;
const DELETED_WITHIN_MS = 2000;

type Follower = Pick<DownloadJob, 'onBytes' | 'onProgress' | 'onState'>;

interface Transfer {
  readonly done: Promise<void>;
  readonly followers: Set<Follower>;
  readonly stop: AbortController;
}

export function createDownloader(
  network: Pick<GuardedSession, 'ses' | 'check' | 'fetch'>,
): Downloader {
  const { ses: session, check: allowed } = network;
  /** Who waits for an item, by its save path or the address asked for. */
  const waiting = new Map<string, (item: DownloadItem) => void>();
  /** Items by their files. */
  const running = new Map<string, DownloadItem>();
  const paused = new Map<string, DownloadItem>();
  const transfers = new Map<string, Transfer>();
  /** Until what was set aside has its other name. */
  let released = Promise.resolve();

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

  /** Nothing where nobody answers or hands out the file, or a hotel's login page stands in for it. */
  async function leadOf(address: string, mimeType = ''): Promise<Lead | undefined> {
    if (!(await allowed(address))) return undefined;
    const urlChain = [new URL(address).href];
    try {
      const response = await network.fetch(address, {
        headers: { range: 'bytes=0-0' },
        signal: AbortSignal.timeout(SERVER_ANSWERS_WITHIN_MS),
        onRedirect: (url) => urlChain.push(url),
      });
      await response.body?.cancel();
      // Some servers call sound a page, too.
      const isStandIn = isForeignPage(response) && !/^text\/html\b/i.test(mimeType);
      if (!response.ok || isStandIn) return undefined;
      return { urlChain, eTag: response.headers.get('etag') ?? '' };
    } catch {
      return undefined;
    }
  }
  const canLoad = async (address: string) => (await leadOf(address)) !== undefined;

  session.on('will-download', (_event, item) => {
    const take =
      waiting.get(item.getSavePath()) ?? waiting.get(item.getURLChain()[0] ?? item.getURL());
    if (take) take(item);
    else item.cancel();
  });

  /** Gives the connection back, and keeps what is there of the file for a new one. */
  function setAside(file: string, item: DownloadItem) {
    released = Promise.all([released, release(file, item)]).then(() => undefined);
  }

  async function follow(item: DownloadItem, job: DownloadJob, tries: Tries) {
    const { file } = job;
    running.set(file, item);
    paused.delete(file);
    try {
      await followDownload(item, job, tries, refusalOf, leadOf);
    } catch (error) {
      // One that lost its connection has nothing to pause.
      if (item.isPaused() || item.canResume()) {
        const [oldest, ...others] = [...paused].filter(([path]) => !transfers.has(path));
        if (oldest && others.length + 1 >= MOST_PAUSED) setAside(...oldest);
        paused.set(file, item);
        // By the same connection nothing would come the next time either.
        const state = resumeStateOf(item);
        const isSure = canContinue(state, item.getReceivedBytes(), { ...state, eTag: '' });
        if ((error as Error).message === STALLED && isSure) setAside(file, item);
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
    tries: Tries,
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
      const timer = setTimeout(() => giveUp(STALLED), stallMs);
      signal?.addEventListener('abort', stop);
      waiting.set(key, (item) => {
        forget();
        const followed = follow(item, job, tries);
        prepare(item);
        resolve(followed);
      });
      ask();
    });
  }

  /** Ends a download that doesn't run, and deletes what is there of it. */
  async function drop(file: string, item: DownloadItem) {
    paused.delete(file);
    await new Promise((resolve) => item.once('done', resolve).cancel());
    // The browser deletes the file a moment after it said so.
    const until = Date.now() + DELETED_WITHIN_MS;
    while ((await sizeOf(file)) !== undefined && Date.now() < until) await delay(10);
  }

  /** Ends a download that doesn't run, and keeps what is there of it under its other name. */
  async function release(file: string, item: DownloadItem) {
    try {
      keep(file);
    } catch (error) {
      console.warn('[Tessaline] 没保住下载到一半的文件：', file, error);
    }
    await drop(file, item);
  }

  async function discard(file: string) {
    const item = paused.get(file);
    if (item) await drop(file, item);
    await remove(file);
  }

  async function fresh(job: DownloadJob, tries: Tries) {
    // The browser would give the new file another name until it is whole, and a player find the old one.
    await discard(job.file).catch(() => undefined);
    await begin(
      new URL(job.url).href,
      job,
      tries,
      () => session.downloadURL(job.url),
      (item) => item.setSavePath(job.file),
    );
  }

  type Way = typeof fresh;

  const goOnWith =
    (item: DownloadItem): Way =>
    (job, tries) => {
      const followed = follow(item, job, tries);
      item.resume();
      return followed;
    };

  /** A way to go on with a download of this run or an earlier one, if there is one. */
  async function findRest({ file, url, resume }: DownloadJob): Promise<Way | undefined> {
    await released;
    const item = paused.get(file);
    const isLost = (await sizeOf(file)) === undefined;
    // It still has its connection.
    if (item?.getState() === 'progressing' && !isLost) return goOnWith(item);

    const state = item ? resumeStateOf(item) : resume;
    const lead = state && (await leadOf(url, state.mimeType));
    // Without a connection, what is there of it is for the next time.
    if (state && !lead) throw new Error('interrupted');
    if (item && !isLost && lead && isSamePlace(state, lead)) return goOnWith(item);
    if (item) await (isLost ? drop : release)(file, item);

    const kept = keptPath(file);
    // A run that was killed while it ended leaves both names, and moving one of them does nothing.
    await move(kept, file)
      .then(() => remove(kept))
      .catch(() => undefined);
    const offset = (await sizeOf(file)) ?? 0;
    if (!state || !lead || offset === 0) return undefined;
    if (offset === state.length) {
      // The application ended just when the file was whole.
      return async ({ onBytes, onProgress }) => {
        onBytes?.(offset, offset);
        onProgress?.(100);
      };
    }
    if (!canContinue(state, offset, lead)) return undefined;
    const rest = { ...state, urlChain: [...lead.urlChain], path: file, offset };
    return (job, tries) =>
      begin(
        file,
        job,
        tries,
        () => session.createInterruptedDownload(rest),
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
    let tries: Tries = { furthest: 0, inVain: 0 };
    let failures = 0;
    for (let isBegun = true; ; ) {
      const rest = await findRest({ ...job, resume });
      if (job.signal?.aborted) throw new Error(STOPPED);
      isBegun &&= rest !== undefined;
      try {
        return await (rest ?? fresh)(job, tries);
      } catch (error) {
        const { message } = error as Error;
        if (message === MOVED) continue;
        // Without a connection, what is there of it is for the next time.
        if (!isBegun || message !== 'interrupted' || !(await canLoad(job.url))) throw error;
        // Its server may never give the rest.
        failures += 1;
        if (failures > 1) await discard(job.file);
        tries = { furthest: 0, inVain: 0 };
      }
    }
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
          keep(file);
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
      await released;
      const left = [...paused].filter(([file]) => file === path || dirname(file) === path);
      await Promise.all(left.map(([file, item]) => drop(file, item)));
    },
  };
}

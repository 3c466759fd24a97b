import { dirname } from 'node:path';
import type { DownloadItem } from 'electron';
import { DISK_FULL, hasRoomFor, STOPPED } from '../media';
import { isSamePlace, type Lead, type ResumeState, resumeStateOf } from './resumeState';
import { RETRIES_IN_VAIN, RETRY_MS } from './timeLimitsAndRetries';

export interface DownloadJob {
  readonly url: string;
  /** Where the file shall lie. */
  readonly file: string;
  readonly resume?: ResumeState;
  readonly maxBytes: number;
  /** How long next to nothing may arrive. */
  readonly stallMs: number;
  readonly signal?: AbortSignal;
  /** For trying out slow connections. */
  readonly slowBytesPerSec?: number;
  /** The total is 0 while it isn't known. */
  readonly onBytes?: (received: number, total: number) => void;
  readonly onProgress?: (percent: number) => void;
  readonly onState?: (state: ResumeState) => void;
}

/** The address leads where nothing may be loaded from. */
export const BLOCKED = 'blocked';
/** No name can be looked up. */
export const OFFLINE = 'offline';

/** Next to nothing came for too long. */
export const STALLED = 'stalled';
/** The address leads elsewhere by now, where the browser doesn't go on by itself. */
export const MOVED = 'moved';

/** What one download has come to, also where its address led to another server meanwhile. */
export interface Tries {
  furthest: number;
  inVain: number;
}

/** Fewer bytes are no news: others wait for their turn behind a server that trickles. */
const LEAST_NEWS = 20_000;
const SAVE_EVERY_MS = 2000;
/** No timer is ever this late, unless the machine slept. */
const LATE_MS = 10_000;
const LEAD_MS = 200;

async function lacksSpace(item: DownloadItem, file: string): Promise<boolean> {
  const missing = Math.max(1, item.getTotalBytes() - item.getReceivedBytes());
  return !(await hasRoomFor(missing, dirname(file)));
}

/**
 * Follows a download to its end. A stopped or stalled one is paused, so that it can go on later.
 * Fails with a code: "too-big", "stalled", "stopped", "blocked", "offline", "disk-full", "moved", or how
 * it ended.
 */
export function followDownload(
  item: DownloadItem,
  job: DownloadJob,
  tries: Tries,
  refusalOf: (addresses: readonly string[]) => Promise<string | undefined>,
  leadOf: (address: string, mimeType: string) => Promise<Lead | undefined>,
): Promise<void> {
  const { file, signal, maxBytes, stallMs, slowBytesPerSec } = job;
  return new Promise((resolve, reject) => {
    const startedAt = Date.now();
    const startedWith = item.getReceivedBytes();
    let received = -1;
    let percent = -1;
    let awaited = 0;
    let savedAt = 0;
    let isSettled = false;
    let endReason: string | undefined;
    let stall: NodeJS.Timeout | undefined;

    function expectNews() {
      clearTimeout(stall);
      const since = Date.now();
      stall = setTimeout(() => {
        // The machine slept in between, and its connections are only being made again.
        if (Date.now() - since > stallMs + LATE_MS) expectNews();
        else halt(STALLED);
      }, stallMs);
    }
    const stop = () => halt(STOPPED);

    function settle(error?: Error) {
      if (isSettled) return;
      isSettled = true;
      clearTimeout(stall);
      signal?.removeEventListener('abort', stop);
      item.off('updated', onUpdated).off('done', onDone);
      if (error) reject(error);
      else resolve();
    }
    function halt(reason: string) {
      if (isSettled) return;
      item.pause();
      job.onState?.(resumeStateOf(item));
      settle(new Error(reason));
    }
    function cancel(reason: string) {
      endReason = reason;
      item.cancel();
    }

    /** Short breaks of the connection are mended here; the learner doesn't hear of them. */
    async function reconnect() {
      tries.inVain += 1;
      const refusal = await refusalOf(item.getURLChain());
      // Networks that want a sign-in of their own lead every name to themselves until then.
      const isAway = refusal !== undefined && item.getReceivedBytes() > 0;
      if (refusal === BLOCKED && !isAway) cancel(refusal);
      else if (tries.inVain > RETRIES_IN_VAIN) halt(isAway ? OFFLINE : (refusal ?? 'interrupted'));
      else if (await lacksSpace(item, file)) halt(DISK_FULL);
      else {
        const waitMs = RETRY_MS * 2 ** (tries.inVain - 1);
        setTimeout(() => void goOn().catch(settle), waitMs);
      }
    }

    async function goOn() {
      if (isSettled) return;
      // A hotel's login page would be written over what is there, and an expired address cost it.
      const lead = await leadOf(job.url, item.getMimeType());
      if (isSettled) return;
      if (!lead) await reconnect();
      else if (!isSamePlace({ urlChain: item.getURLChain() }, lead)) settle(new Error(MOVED));
      else if (item.canResume()) item.resume();
    }

    /** Lets no more through than asked for. */
    function slowDown(bytesPerSec: number) {
      const dueMs = ((received - startedWith) / bytesPerSec) * 1000;
      const leadMs = dueMs - (Date.now() - startedAt);
      if (leadMs <= LEAD_MS || item.isPaused()) return;
      item.pause();
      setTimeout(() => {
        if (!isSettled) item.resume();
      }, leadMs);
    }

    function onUpdated(_event: unknown, state: 'progressing' | 'interrupted') {
      if (state === 'interrupted') {
        reconnect().catch((error) => settle(error));
        return;
      }
      const total = item.getTotalBytes();
      if (Math.max(item.getReceivedBytes(), total) > maxBytes) {
        cancel('too-big');
        return;
      }
      if (received === -1) {
        lacksSpace(item, file).then((isFull) => isFull && halt(DISK_FULL), settle);
      }
      const before = received;
      received = item.getReceivedBytes();
      if (received >= awaited || received < before) {
        awaited = received + LEAST_NEWS;
        expectNews();
      }
      if (received > tries.furthest) {
        tries.furthest = received;
        tries.inVain = 0;
      }
      job.onBytes?.(received, total);
      if (slowBytesPerSec) slowDown(slowBytesPerSec);
      const done = total > 0 ? Math.floor((received / total) * 100) : 0;
      if (done !== percent) job.onProgress?.(done);
      percent = done;
      if (Date.now() - savedAt < SAVE_EVERY_MS) return;
      savedAt = Date.now();
      job.onState?.(resumeStateOf(item));
    }

    function onDone(_event: unknown, state: 'completed' | 'cancelled' | 'interrupted') {
      if (state === 'completed') {
        job.onBytes?.(item.getReceivedBytes(), item.getReceivedBytes());
        if (percent !== 100) job.onProgress?.(100);
        settle();
      } else settle(new Error(endReason ?? state));
    }

    item.on('updated', onUpdated).once('done', onDone);
    signal?.addEventListener('abort', stop, { once: true });
    if (signal?.aborted) stop();
    else expectNews();
  });
}

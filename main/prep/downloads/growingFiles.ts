import { type FileHandle, open } from 'node:fs/promises';
import { setTimeout as delay } from 'node:timers/promises';
import { PLAYING_WAITS_MS } from './timeLimitsAndRetries';

/** Files that a download is still writing, so that they can be played meanwhile. */
export interface GrowingFiles {
  update(file: string, received: number, total: number): void;
  finish(file: string): void;
  fail(file: string): void;
  /** Nothing while the file isn't being loaded or its final size isn't known. */
  get(file: string): { readonly total: number; readonly received: number } | null;
  /** Waits for the first `bytes`. False when the download ends before, or brings nothing for long. */
  reached(file: string, bytes: number): Promise<boolean>;
  /** The bytes from `start` to `end`, both included. Waits for those that are still to come. */
  stream(file: string, start: number, end: number): ReadableStream<Uint8Array<ArrayBuffer>>;
}

const CHUNK_BYTES = 256 * 1024;
const RETRY_MS = 50;
/** What is on disk may lag behind the end of the download for a moment. */
const EMPTY_READS = 10;

interface Entry {
  total: number;
  received: number;
  state: 'growing' | 'done' | 'failed';
  readonly waiters: Set<() => void>;
}

function wake({ waiters }: Entry) {
  const waiting = [...waiters];
  waiters.clear();
  for (const tell of waiting) tell();
}

/** False when nothing happens for too long. */
function news({ waiters }: Entry, waitMs: number): Promise<boolean> {
  return new Promise((resolve) => {
    const tell = () => {
      clearTimeout(timer);
      resolve(true);
    };
    const timer = setTimeout(() => {
      waiters.delete(tell);
      resolve(false);
    }, waitMs);
    timer.unref();
    waiters.add(tell);
  });
}

export function createGrowingFiles(waitMs = PLAYING_WAITS_MS): GrowingFiles {
  const entries = new Map<string, Entry>();

  function entryOf(file: string): Entry {
    const entry = entries.get(file) ?? {
      total: 0,
      received: 0,
      state: 'growing',
      waiters: new Set(),
    };
    entries.set(file, entry);
    return entry;
  }

  function end(file: string, state: 'done' | 'failed') {
    const entry = entries.get(file);
    if (!entry) return;
    entry.state = state;
    entries.delete(file);
    wake(entry);
  }

  /** After a read that gave nothing: waits until another is worth it. Counts those in vain. */
  async function waitForMore(entry: Entry | undefined, inVain: number): Promise<number> {
    if (entry?.state === 'failed') throw new Error('download-failed');
    if (entry?.state === 'growing') {
      if (!(await news(entry, waitMs))) throw new Error('download-stalled');
      return 0;
    }
    if (inVain === EMPTY_READS) throw new Error('file-truncated');
    await delay(RETRY_MS);
    return inVain + 1;
  }

  return {
    update(file, received, total) {
      const entry = entryOf(file);
      entry.received = received;
      if (total > 0) entry.total = total;
      wake(entry);
    },
    finish: (file) => end(file, 'done'),
    fail: (file) => end(file, 'failed'),
    get(file) {
      const entry = entries.get(file);
      return entry && entry.total > 0 ? { total: entry.total, received: entry.received } : null;
    },
    async reached(file, bytes) {
      const entry = entryOf(file);
      while (entry.state === 'growing') {
        if (entry.total > 0 && entry.received >= bytes) return true;
        if (!(await news(entry, waitMs))) return false;
      }
      return false;
    },
    stream(file, start, end) {
      const entry = entries.get(file);
      let handle: FileHandle | undefined;
      let position = start;
      let isCancelled = false;
      const close = async () => {
        const opened = handle;
        handle = undefined;
        await opened?.close();
      };

      /** Nothing on disk at this place yet, or no file at all. */
      async function readSome(): Promise<Uint8Array<ArrayBuffer> | undefined> {
        handle ??= await open(file).catch((error: NodeJS.ErrnoException) => {
          if (error.code === 'ENOENT') return undefined;
          throw error;
        });
        const chunk = new Uint8Array(Math.min(CHUNK_BYTES, end - position + 1));
        const { bytesRead = 0 } = (await handle?.read(chunk, 0, chunk.length, position)) ?? {};
        return bytesRead > 0 ? chunk.subarray(0, bytesRead) : undefined;
      }

      return new ReadableStream(
        {
          async pull(controller) {
            try {
              for (let inVain = 0; !isCancelled; ) {
                const chunk = await readSome();
                if (chunk) {
                  position += chunk.length;
                  controller.enqueue(chunk);
                  break;
                }
                inVain = await waitForMore(entry, inVain);
              }
              if (!isCancelled && position <= end) return;
              await close();
              if (!isCancelled) controller.close();
            } catch (error) {
              await close();
              throw error;
            }
          },
          async cancel() {
            isCancelled = true;
            await close();
          },
        },
        { highWaterMark: 0 },
      );
    },
  };
}

/** Those of this run: what is downloaded here is played from there. */
export const growingFiles = createGrowingFiles();

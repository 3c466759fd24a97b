import { createHash } from 'node:crypto';
import { createReadStream } from 'node:fs';
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';
import { parseJson } from '../../../src/outsideData/parseJson';
import { createSerialQueue } from '../../../src/state/serialQueue';
import { replaceFile } from '../../data/durableFiles';
import { remove } from '../../data/remove';
import {
  type Downloader,
  MODEL_STALLS_MS,
  OFFLINE,
  type ResumeState,
  readResumeState,
} from '../downloads';
import { sizeOf } from '../files';
import { DISK_FULL, STOPPED } from '../media';

/** A file that is only used when it is what its publisher put out. */
export interface PublishedFile {
  readonly path: string;
  readonly bytes: number;
  readonly sha256: string;
  /** Tried in turn. */
  readonly addresses: readonly string[];
}

export const MODEL_CHECKSUM = 'model-checksum';

/** Tells that a file was compared with its digest. */
export const markOf = (path: string): string => `${path}.ok`;

export async function isVerified({ path, bytes }: PublishedFile): Promise<boolean> {
  const [size, mark] = await Promise.all([sizeOf(path), sizeOf(markOf(path))]);
  return size === bytes && mark !== undefined && mark > 0;
}

export async function sha256Of(file: string, signal?: AbortSignal): Promise<string> {
  const hash = createHash('sha256');
  for await (const chunk of createReadStream(file, { highWaterMark: 1024 * 1024 })) {
    if (signal?.aborted) throw new Error(STOPPED);
    hash.update(chunk);
  }
  return hash.digest('hex');
}

/**
 * Deletes those files that a power cut or the disk has damaged since they were compared, so that they
 * are loaded again. Answers whether there were any.
 */
export async function dropDamaged(files: readonly PublishedFile[]): Promise<boolean> {
  let isAny = false;
  for (const file of files) {
    if (!(await isVerified(file)) || (await sha256Of(file.path)) === file.sha256) continue;
    console.warn('[Tessaline] 模型文件坏了，下次重新下载：', file.path);
    await remove(markOf(file.path));
    await remove(file.path);
    isAny = true;
  }
  return isAny;
}

/** Loads a file unless it is there. Fails with a download's code or "model-checksum". */
export type FetchVerified = (
  file: PublishedFile,
  signal?: AbortSignal,
  onProgress?: (percent: number) => void,
) => Promise<void>;

/** `resumeFile` keeps what the download in progress needs to go on in another run. */
export function createFetchVerified(downloader: Downloader, resumeFile: string): FetchVerified {
  const storedState = async () =>
    readResumeState(parseJson(await readFile(resumeFile, 'utf8').catch(() => '')));
  const oneAfterAnother = createSerialQueue();
  // If it can't be written, the next run only has more to load again.
  const store = (state: ResumeState | null) =>
    oneAfterAnother(() => replaceFile(resumeFile, JSON.stringify(state))).catch(() => undefined);

  async function load(file: PublishedFile, signal?: AbortSignal, onProgress?: (n: number) => void) {
    const { path, bytes, addresses } = file;
    const begun = await storedState();
    const isBegun = (url: string) => url === begun?.urlChain[0];
    // What is there of it only goes on where it came from.
    const inTurn = addresses
      .map((address) => new URL(address).href)
      .sort((a, b) => Number(isBegun(b)) - Number(isBegun(a)));
    let failure = new Error(OFFLINE);
    for (const [index, url] of inTurn.entries()) {
      if (signal?.aborted) throw new Error(STOPPED);
      // Without a network, what is there is for the next time.
      if (!(await downloader.canLoad(url))) continue;
      if (index > 0) {
        await downloader.abandon(path);
        await remove(path);
        await store(null);
      }
      try {
        await downloader.fetch({
          url,
          file: path,
          resume: isBegun(url) ? begun : undefined,
          maxBytes: bytes + 1024,
          stallMs: MODEL_STALLS_MS,
          signal,
          onProgress,
          onState: (next) => void store(next),
        });
        return;
      } catch (error) {
        failure = error as Error;
        const { message } = failure;
        if (signal?.aborted || message === STOPPED || message === DISK_FULL) throw error;
        console.warn('[Tessaline] 模型下载失败，换地址：', url, error);
      }
    }
    throw failure;
  }

  return async (file, signal, onProgress) => {
    if (await isVerified(file)) return;
    await mkdir(dirname(file.path), { recursive: true });
    // It may belong to a file that was deleted by hand.
    await remove(markOf(file.path));
    if ((await sizeOf(file.path)) !== file.bytes) await load(file, signal, onProgress);
    const digest = await sha256Of(file.path, signal);
    if (digest !== file.sha256) await remove(file.path);
    else await writeFile(markOf(file.path), digest);
    await store(null);
    if (digest !== file.sha256) throw new Error(MODEL_CHECKSUM);
  };
}

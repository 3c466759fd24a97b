/*
 * Decodes covers on a worker thread, so that a large picture doesn't hold up the thread that asks.
 * The job runner gets `start` as its way to make a thread, along with a time limit for the work.
 */
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { createJobRunner } from '../../threads';
import type { decodeCover } from './decodeCover';

const LIMIT_MS = 30_000;
const MEMORY_MB = 512;

/** `threadDir` holds the built worker threads. */
export function startCoverThread(threadDir: string) {
  const start = () =>
    new Worker(join(threadDir, 'covers.js'), {
      resourceLimits: { maxOldGenerationSizeMb: MEMORY_MB },
    });
  const { run, stop } = createJobRunner<{ decodeCover: typeof decodeCover }>({
    start,
    limitMs: LIMIT_MS,
  });
  return { decode: (bytes: Uint8Array) => run('decodeCover', bytes), stop };
}

import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { createJobRunner } from '../threads';
import type { isPlainDrawing } from './drawings';

const LIMIT_MS = 10_000;
const MEMORY_MB = 512;

/** `threadDir` holds the built worker threads. */
export function startDrawingThread(threadDir: string) {
  const start = () =>
    new Worker(join(threadDir, 'drawings.js'), {
      resourceLimits: { maxOldGenerationSizeMb: MEMORY_MB },
    });
  const { run, stop } = createJobRunner<{ isPlainDrawing: typeof isPlainDrawing }>({
    start,
    limitMs: LIMIT_MS,
  });
  return { isPlain: (svg: string) => run('isPlainDrawing', svg), stop };
}

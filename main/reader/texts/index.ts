// Feeds, pages and books are read in threads of their own.
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { createJobRunner, type JobRunner } from '../../threads';
import type { TextJobs } from './textJobs';

export type { BookJobAnswer, TextJobs } from './textJobs';
export type TextThread = JobRunner<TextJobs>;

const LIMIT_MS = 60_000;
const MEMORY_MB = 1024;

/** `threadDir` holds the built threads. */
export const startTextThread = (threadDir: string): TextThread =>
  createJobRunner<TextJobs>({
    start: () =>
      new Worker(join(threadDir, 'texts.js'), {
        resourceLimits: { maxOldGenerationSizeMb: MEMORY_MB },
      }),
    limitMs: LIMIT_MS,
  });

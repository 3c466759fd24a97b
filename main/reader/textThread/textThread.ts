/*
 * Offers the text jobs to the main process while a worker thread does the work. `TextJobs` is
 * imported as a type only, so the jobs' code isn't loaded here.
 */
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { createJobRunner } from '../../threads';
import type { TextJobs } from './textJobs';

export interface TextThread {
  readonly jobs: TextJobs;
  stop(): void;
}

const LIMIT_MS = 60_000;
const MEMORY_MB = 1024;

/** `threadDir` holds the built threads. */
export function startTextThread(threadDir: string): TextThread {
  // A function rather than a worker, so the job runner can create the thread itself.
  const start = () =>
    new Worker(join(threadDir, 'texts.js'), {
      resourceLimits: { maxOldGenerationSizeMb: MEMORY_MB },
    });
  const { run, stop } = createJobRunner<TextJobs>({ start, limitMs: LIMIT_MS });
  return {
    jobs: {
      // Each name passed to `run` is the key of the job in `textJobs`.
      parseFeed: (document, url) => run('parseFeed', document, url),
      toSrt: (document, type) => run('toSrt', document, type),
      extract: (...asked) => run('extract', ...asked),
      isAbout: (article, item) => run('isAbout', article, item),
      sentences: (body) => run('sentences', body),
      robotsAllow: (...asked) => run('robotsAllow', ...asked),
      tidy: (stored, title) => run('tidy', stored, title),
      detectLanguage: (sample) => run('detectLanguage', sample),
    },
    stop,
  };
}

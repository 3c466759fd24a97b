import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { BookFileFailure } from '../../../src/reader/books';
import type { BookFileReason, ParsedBook } from '../../../src/reader/records';
import { createJobRunner, type JobRunner } from '../../threads';

export type ParseAnswer =
  | { readonly ok: true; readonly book: ParsedBook }
  /** Without a reason when the parser itself failed. */
  | { readonly ok: false; readonly reason: BookFileReason | null };

export type BookJobs = {
  readonly parseBook: (name: string, bytes: Uint8Array) => ParseAnswer;
};

/** Longer than the largest sound book takes. */
const PARSE_MS = 60_000;
const MEMORY_MB = 1536;
const IDLE_MS = 5000;

/**
 * Parses books in a thread of their own, so that nothing waits behind a large one. It ends soon
 * after the last book and gives its memory back. `threadDir` holds the built worker threads.
 */
export function createBookThread(threadDir: string) {
  const start = () =>
    new Worker(join(threadDir, 'books.js'), {
      resourceLimits: { maxOldGenerationSizeMb: MEMORY_MB },
    });
  let runner: JobRunner<BookJobs> | undefined;
  let idle: NodeJS.Timeout | undefined;
  let running = 0;

  function stop() {
    runner?.stop();
    runner = undefined;
  }

  return {
    async parse(name: string, bytes: Uint8Array): Promise<ParsedBook> {
      clearTimeout(idle);
      running++;
      runner ??= createJobRunner<BookJobs>({ start, limitMs: PARSE_MS });
      try {
        // A file that costs the thread its life, by its time or its memory, is no sound book.
        const answer = await runner.run('parseBook', name, bytes).catch((error: unknown) => {
          console.warn('[Tessaline] 电子书拆不开：', name, error);
          throw new BookFileFailure('broken');
        });
        if (answer.ok) return answer.book;
        if (answer.reason) throw new BookFileFailure(answer.reason);
        throw new Error('parseBook failed');
      } finally {
        if (--running === 0) idle = setTimeout(stop, IDLE_MS).unref();
      }
    },
    stop,
  };
}

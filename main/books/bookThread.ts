import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import type { BookFileReason, ParsedBook } from '../../src/reader/records';
import { createJobRunner, type JobRunner } from '../threads';
import {
  BookFileFailure,
  type chapterSentences,
  type Library,
  type readLibraryText,
} from './content';

export type ParseAnswer =
  | { readonly ok: true; readonly book: ParsedBook }
  /** Without a reason when the parser itself failed. */
  | { readonly ok: false; readonly reason: BookFileReason | null };

export type BookJobs = {
  readonly parseBook: (name: string, bytes: Uint8Array) => ParseAnswer;
  readonly readLibraryText: typeof readLibraryText;
  readonly chapterSentences: typeof chapterSentences;
};

/** Longer than the largest sound book takes. */
const PARSE_MS = 60_000;
const MEMORY_MB = 1536;
const IDLE_MS = 5000;

/**
 * Reads books in a thread of their own, so that nothing waits behind a large one. It ends soon after
 * the last book and gives its memory back. `threadDir` holds the built worker threads.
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

  async function withThread<T>(work: (run: JobRunner<BookJobs>['run']) => Promise<T>): Promise<T> {
    clearTimeout(idle);
    running++;
    runner ??= createJobRunner<BookJobs>({ start, limitMs: PARSE_MS });
    try {
      return await work(runner.run);
    } finally {
      if (--running === 0) idle = setTimeout(stop, IDLE_MS).unref();
    }
  }

  return {
    async parse(name: string, bytes: Uint8Array): Promise<ParsedBook> {
      const answer = await withThread((run) => run('parseBook', name, bytes)).catch((error) => {
        // A file that costs the thread its life, by its time or its memory, is no sound book.
        console.warn('[Tessaline] 电子书拆不开：', name, error);
        throw new BookFileFailure('broken');
      });
      if (answer.ok) return answer.book;
      if (answer.reason) throw new BookFileFailure(answer.reason);
      throw new Error('parseBook failed');
    },
    split: (library: Library, text: string, title: string) =>
      withThread((run) => run('readLibraryText', library, text, title)),
    sentences: (paras: readonly string[]) => withThread((run) => run('chapterSentences', paras)),
    stop,
  };
}

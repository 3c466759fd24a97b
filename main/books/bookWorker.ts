// The thread that reads books.

import { answerJobs } from '../threads';
import type { BookJobs, ParseAnswer } from './bookThread';
import { BookFileFailure, chapterSentences, parseBookFile, readLibraryText } from './content';

/**
 * Only a BookFileFailure brings a reason along. Other errors are logged here and go back as a null
 * reason, so the job answers with a result instead of throwing.
 */
function parseBook(name: string, bytes: Uint8Array): ParseAnswer {
  try {
    return { ok: true, book: parseBookFile(name, bytes) };
  } catch (error) {
    if (error instanceof BookFileFailure) return { ok: false, reason: error.reason };
    console.warn('[Tessaline] 电子书拆不开：', name, error);
    return { ok: false, reason: null };
  }
}

answerJobs({ parseBook, readLibraryText, chapterSentences } satisfies BookJobs);

/*
 * Wires the parts that deal with books into one object for the host. A single disk cache under
 * `userData` serves both the shelf answers and the book texts, and a single `answerTo` is shared
 * by the free books and the audio books, so both draw on the same answers in memory. Changes to
 * brought books go to the local store first; only when that has succeeded are the texts told to
 * forget the ids concerned.
 */
import { join } from 'node:path';
import type { BookRef } from '../../src/reader/records';
import { createAudioBooks } from './audioBooks';
import { type BookTextsDeps, createBookTexts } from './bookTextLoader';
import { createFreeBooks } from './freeBooks';
import { createKeptAnswers } from './keptAnswers';
import { createBookCache } from './keptAnswersOnDisk';
import { type BookFile, createLocalBooks, type LocalBooksDeps } from './localBooks';

export interface BooksDeps
  extends Pick<LocalBooksDeps, 'parse' | 'detect'>,
    Pick<BookTextsDeps, 'text' | 'split' | 'sentences'> {
  /** Keeps what all accounts of this machine share. */
  readonly userData: string;
  /** The key of the subscription to a feed. */
  readonly subscribedKey: (feedUrl: string) => string | null;
  readonly now?: () => number;
  readonly graceMs?: number;
}

/** Public-domain books and those that people brought. */
export function createBooks(deps: BooksDeps) {
  const { userData, now = Date.now } = deps;
  const cache = createBookCache(join(userData, 'book-cache'), { now });
  const answerTo = createKeptAnswers({ cache, now });
  const localBooks = createLocalBooks({ ...deps, dir: join(userData, 'books') });
  const texts = createBookTexts({ ...deps, cache, local: localBooks.chapters });
  const forget = (local: string) => texts.forget({ local });

  return {
    shelf: createFreeBooks({ ...deps, answerTo }),
    audio: createAudioBooks({ ...deps, answerTo }),
    outline: (book: BookRef, title: string) => texts.outline(book, title),
    chapter: texts.chapter,
    localBooks: localBooks.list,
    async remove(bookId: string): Promise<void> {
      await localBooks.remove(bookId);
      forget(bookId);
    },
    async importFiles(files: readonly BookFile[]) {
      const result = await localBooks.importFiles(files);
      // An id comes from a file's content, so a file brought again has its earlier id, and texts
      // held under it may stem from the time before.
      for (const { id } of result.added) forget(id);
      return result;
    },
  };
}

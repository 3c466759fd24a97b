/*
 * Answers the pages' calls about books. It starts the book thread, hands its jobs to createBooks
 * together with the other dependencies, and binds the resulting methods to channels. Each channel
 * that takes arguments checks them first, so the book methods get typed values.
 */
import { basename } from 'node:path';
import type { BaseWindow } from 'electron';
import { reader as channels } from '../../src/bridge/channels/reader';
import { isText, isWholeWithin, optional } from '../../src/outsideData/checks';
import { BOOK_EXTENSIONS } from '../../src/reader/bookFormats';
import type { BookRef } from '../../src/reader/records';
import { answerCall, createAnswer, type HostIpc } from '../bridge/hostChannels';
import { pickPaths } from '../files/fileDialogs';
import { readWhole } from '../files/readWhole';
import { mt } from '../uiLang';
import { createBookThread } from './bookThread';
import { isLocalBookId, LARGEST_BOOK_BYTES, readBookRef } from './content';
import { type BooksDeps, createBooks } from './createBooks';
import type { BookFile } from './localBooks';

const MOST_PAGES = 99_999;

/**
 * Two small letters, with Hans or Hant as the one permitted addition: "en" and "zh-Hant" pass,
 * "zh-TW" does not.
 */
const isLanguage = (value: unknown): value is string =>
  isText(value) && /^[a-z]{2}(?:-Han[st])?$/.test(value);
const isPage = (value: unknown): value is number => isWholeWithin(value, 0, MOST_PAGES);
const isBookNumber = (value: unknown): value is number =>
  isWholeWithin(value, 1, Number.MAX_SAFE_INTEGER);

/**
 * Nothing is read until read is called, so choosing many files does not load them all at once. A
 * file that readWhole gives no bytes for is answered as 'large'.
 */
const bookFileAt = (path: string): BookFile => ({
  name: basename(path),
  read: async () => (await readWhole(path, LARGEST_BOOK_BYTES)) ?? 'large',
});

const pickBooks = (window: BaseWindow | null) =>
  pickPaths(window, {
    properties: ['openFile', 'multiSelections'],
    filters: [{ name: mt('电子书'), extensions: [...BOOK_EXTENSIONS] }],
  });

interface RegisterBooksDeps extends Omit<BooksDeps, 'parse' | 'split' | 'sentences'> {
  readonly threadDir: string;
  readonly window: () => BaseWindow | null;
  readonly ipc: HostIpc;
}

/** Answers the pages about books. */
export function registerBooks({ ipc, window, threadDir, ...deps }: RegisterBooksDeps): {
  close(): void;
} {
  // What remains after taking out stop is parse, split and sentences, the three that
  // RegisterBooksDeps leaves out because they are made here.
  const { stop, ...jobs } = createBookThread(threadDir);
  const books = createBooks({ ...deps, ...jobs });

  const answer = createAnswer(ipc);
  answer(channels.bookShelf, [isLanguage, isPage, optional(isText)], books.shelf);
  answer(channels.bookAudio, [isBookNumber], books.audio);
  // Looks at the first two arguments only, so the chapter channel can use it too and check its
  // third by itself.
  const readBook = ([value, title]: readonly unknown[]): [BookRef, string] | null => {
    const book = readBookRef(value);
    return book && isText(title) ? [book, title] : null;
  };
  answerCall(ipc, channels.bookOutline, { read: readBook }, (args) => books.outline(...args));
  answerCall(
    ipc,
    channels.bookChapter,
    {
      // A book, the title "Emma" and 4 become the arguments for books.chapter. A failed check of
      // any of the three gives null.
      read(args): [BookRef, string, number] | null {
        const book = readBook(args);
        return book && isPage(args[2]) ? [...book, args[2]] : null;
      },
    },
    (args) => books.chapter(...args),
  );
  answer(channels.localBooks, [], books.localBooks);
  answer(channels.bookRemove, [isLocalBookId], books.remove);
  answer(channels.bookImport, [], async () => {
    const paths = await pickBooks(window());
    // Null tells that no file was chosen, as after a cancelled dialog, and keeps it apart from an
    // import with results.
    return paths.length > 0 ? books.importFiles(paths.map(bookFileAt)) : null;
  });
  // Closing stops the thread at once, without its usual idle wait.
  return { close: stop };
}

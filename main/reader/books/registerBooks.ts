/*
 * Ties the pages' book channels to the book service, which parses in a thread of its own. A call
 * first passes its channel's `read`, which turns the raw argument list into a typed tuple or gives
 * null for a malformed one, and only a tuple goes on to the service. Import takes no paths from
 * the page: they come from the host's own file dialog.
 */
import { readFile, stat } from 'node:fs/promises';
import { basename } from 'node:path';
import type { BaseWindow } from 'electron';
import { reader as channels } from '../../../src/bridge/channels/reader';
import { isText, isWholeWithin } from '../../../src/outsideData/checks';
import { BOOK_EXTENSIONS, isLocalBookId, readBookRef } from '../../../src/reader/books';
import type { BookRef } from '../../../src/reader/records';
import { pickPaths } from '../../fileDialogs';
import { answerCall, type HostIpc } from '../../hostChannels';
import { mt } from '../../uiLang';
import { createBookThread } from './bookThread';
import { type BooksDeps, createBooks } from './createBooks';
import type { BookFile } from './localBooks';

/**
 * 150 MiB: 150 × 1,048,576 bytes.
 */
const MOST_BYTES = 157_286_400;
const MOST_PAGES = 99_999;

const bookFileAt = (path: string): BookFile => ({
  name: basename(path),
  // The size is asked for first, so that a larger file never gets into memory. One of exactly
  // `MOST_BYTES` is still read.
  read: async () => ((await stat(path)).size > MOST_BYTES ? 'large' : readFile(path)),
});

const pickBooks = (window: BaseWindow | null) =>
  pickPaths(window, {
    properties: ['openFile', 'multiSelections'],
    filters: [{ name: mt('电子书'), extensions: [...BOOK_EXTENSIONS] }],
  });

/**
 * `parse` and `split` are left out because the thread made here supplies them.
 */
interface RegisterBooksDeps extends Omit<BooksDeps, 'parse' | 'split'> {
  readonly threadDir: string;
  readonly window: () => BaseWindow | null;
  readonly ipc: HostIpc;
}

/** Answers the pages about books. */
export function registerBooks({ ipc, window, threadDir, ...deps }: RegisterBooksDeps): {
  close(): void;
} {
  const thread = createBookThread(threadDir);
  const books = createBooks({ ...deps, parse: thread.parse, split: thread.split });

  answerCall(
    ipc,
    channels.bookShelf,
    {
      read([language, page, words]): [string, number, string | undefined] | null {
        // "ja" and "zh-Hans" pass, "en-US" and "JA" don't.
        const isKnown = isText(language) && /^[a-z]{2}(?:-Han[st])?$/.test(language);
        if (!isKnown || !isWholeWithin(page, 0, MOST_PAGES)) return null;
        return words === undefined || isText(words) ? [language, page, words] : null;
      },
    },
    (args) => books.shelf(...args),
  );
  answerCall(
    ipc,
    channels.bookAudio,
    {
      read: ([id]): [number] | null =>
        isWholeWithin(id, 1, Number.MAX_SAFE_INTEGER) ? [id] : null,
    },
    ([id]) => books.audio(id),
  );
  // Looks at the first two arguments only, so the chapter channel can use it as well and check its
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
      read(args): [BookRef, string, number] | null {
        const book = readBook(args);
        return book && isWholeWithin(args[2], 0, MOST_PAGES) ? [...book, args[2]] : null;
      },
    },
    (args) => books.chapter(...args),
  );
  answerCall(ipc, channels.localBooks, {}, () => books.localBooks());
  answerCall(
    ipc,
    channels.bookRemove,
    { read: ([id]): [string] | null => (isLocalBookId(id) ? [id] : null) },
    ([id]) => books.remove(id),
  );
  answerCall(ipc, channels.bookImport, {}, async () => {
    // Without a picked path the answer is null, and `importFiles` isn't called.
    const paths = await pickBooks(window());
    return paths.length > 0 ? books.importFiles(paths.map(bookFileAt)) : null;
  });
  // Ends the thread at once instead of after its idle time.
  return { close: thread.stop };
}

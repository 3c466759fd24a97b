import type { Bridge } from '../../../src/bridge/channels';
import type { ShelfBook } from '../../../src/reader/records';
import { createObservable, type WritableObservable } from '../../../src/state/observable';
import type { AppFrame } from '../frame';
import { bookItemKey, putShelfBook } from '../stores/opened';
import type { LibraryPlace, PickedBook } from './BookLibrary';
import { createShelves, type Shelves } from './shelf/shelves';

/** What the books' page does outside itself. */
export interface BooksTools {
  readonly reader: Pick<
    Bridge['reader'],
    'bookAudio' | 'bookOutline' | 'localBooks' | 'bookImport' | 'bookRemove'
  >;
  readonly shelves: Shelves;
  /** How the page was when a chapter was opened there: whoever comes back goes on from the book. */
  readonly place: { left: LibraryPlace | null };
  /** A book that was asked for from elsewhere. */
  readonly wanted: WritableObservable<PickedBook | null>;
  /** Opens a chapter to be read, at a line of it. Answers whether it could be had. */
  openChapter(book: ShelfBook, lang: string, chapter: number, line: number): Promise<boolean>;
}

export function createBooksTools({
  bridge: { reader },
  opener,
}: Pick<AppFrame, 'bridge' | 'opener'>): BooksTools {
  return {
    reader,
    shelves: createShelves(reader),
    place: { left: null },
    wanted: createObservable<PickedBook | null>(null),
    async openChapter(book, lang, chapter, line) {
      if (!book.text) return false;
      try {
        // Only what can be read is noted as being read.
        const lines = await reader.bookChapter(book.text, book.title, chapter);
        if (!lines?.length) return false;
        await putShelfBook(book, lang, Date.now(), { chapter, line });
      } catch (error) {
        console.warn('[Tessaline] 这一章没取到：', error);
        return false;
      }
      return opener.open({ kind: 'chapter', key: bookItemKey(book.id, chapter) }, { line });
    },
  };
}

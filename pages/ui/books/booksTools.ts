import type { Bridge } from '../../../src/bridge/channels';
import type { ShelfBook } from '../../../src/reader/records';
import type { StudyLang } from '../../../src/settings/languagesToStudy';
import { createObservable, type WritableObservable } from '../../../src/state/observable';
import type { AppFrame } from '../frame';
import { bookItemKey, putShelfBook } from '../stores/begunBooks';
import { createFreeBooks, type FreeBooks } from './shelf/loadedShelves';

/** A book and the language it is in. */
export interface PickedBook {
  readonly book: ShelfBook;
  readonly lang: string;
}

/** How the page was left, to be found again when a chapter was read. */
export interface LibraryPlace {
  readonly lang: StudyLang;
  readonly tab: 'official' | 'mine';
  readonly kind: 'all' | 'audio' | 'text';
  readonly typed: string;
  readonly picked: PickedBook | null;
  /** Pixels from the top of what was in sight to the list's end; 0 where it was at its beginning. */
  readonly toEnd: number;
}

/** What the books' page does outside itself. */
export interface BooksTools {
  readonly reader: Pick<
    Bridge['reader'],
    'bookAudio' | 'bookOutline' | 'localBooks' | 'bookImport' | 'bookRemove'
  >;
  readonly shelves: FreeBooks;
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
    shelves: createFreeBooks(reader),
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

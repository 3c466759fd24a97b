import type { ShelfBook } from '../../../../src/reader/records';
import { SITES } from './libraryAddresses';

/** One page of a shelf. */
export interface Shelf {
  readonly books: readonly ShelfBook[];
  readonly more: boolean;
}

export const EMPTY_SHELF: Shelf = { books: [], more: false };

const isOnArchive = (address: string) => {
  const host = URL.parse(address)?.hostname ?? '';
  const archive = new URL(SITES.archive).hostname;
  return host === archive || host.endsWith(`.${archive}`);
};

/** What is left while the archive cannot be reached: recordings and their covers are there. */
export const withoutArchive = ({ books, more }: Shelf): Shelf => ({
  books: books
    .filter(({ text }) => text !== null)
    .map((book) => ({
      ...book,
      audio: null,
      cover: book.cover && isOnArchive(book.cover) ? null : book.cover,
    })),
  more,
});

import type { ShelfBook } from '../../../../src/reader/records';
import type { Shelf } from './shelf';

/** The same work has the same identity on every side. */
function identityOf({ id, text }: ShelfBook): string {
  if (text && 'gutenberg' in text) return `gut:${text.gutenberg}`;
  if (!text || !('aozora' in text)) return id;
  return `az:${text.aozora.match(/(?:\/card|\/files\/)(\d+)(?=[_.])/)?.[1] ?? text.aozora}`;
}

/**
 * Lays recordings and texts on one shelf, in turn: the two orders count popularity in different
 * ways. A book that is both appears once, as the recording.
 */
export function mergeShelf(audio: Shelf, texts: Shelf): Shelf {
  const abouts = new Map(texts.books.map((book) => [identityOf(book), book.about]));
  const recorded = new Set(audio.books.map(identityOf));
  const unrecorded = texts.books.filter((book) => !recorded.has(identityOf(book)));
  const merged = new Map<string, ShelfBook>();
  for (let at = 0; at < Math.max(audio.books.length, unrecorded.length); at++) {
    for (const book of [audio.books[at], unrecorded[at]]) {
      const identity = book && identityOf(book);
      if (!identity || merged.has(identity)) continue;
      const about = book.about ?? abouts.get(identity);
      merged.set(identity, about ? { ...book, about } : book);
    }
  }
  return { books: [...merged.values()], more: audio.more || texts.more };
}

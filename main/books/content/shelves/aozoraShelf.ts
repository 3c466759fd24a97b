import top from './aozoraTop.json';
import { BOOKS_A_PAGE } from './booksAPage';
import type { Shelf } from './shelf';

/** A work's number, title, author and card page. */
type AozoraRow = readonly [id: number, title: string, author: string, cardUrl: string];

/** The most read works of the Japanese library come first. */
export function aozoraShelf(
  page: number,
  words = '',
  rows: readonly AozoraRow[] = top as unknown as readonly AozoraRow[],
): Shelf {
  const term = words.trim().toLowerCase();
  const hits = rows.filter(([, title, author]) =>
    `${title} ${author}`.toLowerCase().includes(term),
  );
  const start = (Math.max(1, page) - 1) * BOOKS_A_PAGE;
  return {
    books: hits.slice(start, start + BOOKS_A_PAGE).map(([id, title, author, cardUrl]) => ({
      id: `az:${id}`,
      title,
      author,
      cover: null,
      audio: null,
      text: { aozora: cardUrl },
    })),
    more: hits.length > start + BOOKS_A_PAGE,
  };
}

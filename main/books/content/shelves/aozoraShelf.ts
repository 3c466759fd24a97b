import top from './aozoraTop.json';
import type { Shelf } from './shelf';

/** A work's number, title, author and card page. */
type AozoraRow = readonly [id: number, title: string, author: string, cardUrl: string];

const PAGE_SIZE = 32;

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
  const start = (Math.max(1, page) - 1) * PAGE_SIZE;
  return {
    books: hits.slice(start, start + PAGE_SIZE).map(([id, title, author, cardUrl]) => ({
      id: `az:${id}`,
      title,
      author,
      cover: null,
      audio: null,
      text: { aozora: cardUrl },
    })),
    more: hits.length > start + PAGE_SIZE,
  };
}

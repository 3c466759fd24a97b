// Writes the index of recorded books: `tsx tools/books/librivoxIndex.ts`, with a network. It asks
// the catalogue for all its books, a few hundred at a time with pauses: some minutes in all.
//
// A recording that the index lacks is not on the shelf, though its text is. The file in the
// repository has the best-known books only, as of its date `made`; a release wants the whole index.
// Another address of the catalogue can follow on the command line.
import { writeFileSync } from 'node:fs';
import { setTimeout as pause } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';

const CATALOGUE = process.argv[2] ?? 'https://librivox.org';
const AT_ONCE = 200;
const PAUSE_MS = 2000;

interface CatalogueBook {
  readonly id: string;
  readonly url_text_source: string | null;
  readonly url_iarchive: string | null;
  readonly totaltimesecs: number;
}

/** The catalogue answers 404 when there are no more. */
async function booksFrom(offset: number): Promise<readonly CatalogueBook[]> {
  const query = new URLSearchParams({
    format: 'json',
    extended: '1',
    fields: '{id,url_text_source,url_iarchive,totaltimesecs}',
    limit: String(AT_ONCE),
    offset: String(offset),
  });
  const response = await fetch(`${CATALOGUE}/api/feed/audiobooks/?${query}`);
  if (response.status === 404) return [];
  if (!response.ok) throw new Error(`The catalogue answered ${response.status}`);
  return ((await response.json()) as { books: CatalogueBook[] }).books;
}

function rowOf(book: CatalogueBook): readonly (string | number)[] | null {
  const archiveId = book.url_iarchive?.match(/\/([^/?#]+)\/?$/)?.[1];
  if (!archiveId) return null;
  const source = book.url_text_source ?? '';
  const gutenbergId = source.match(
    /gutenberg\.\w+\/(?:ebooks|etext|files|cache\/epub)\/(\d+)/,
  )?.[1];
  const aozoraUrl = source.match(
    /aozora\.gr\.jp(\/cards\/\d+\/(?:card\d+|files\/[\w.]+)\.html)/,
  )?.[1];
  return [
    Number(book.id),
    archiveId,
    Number(gutenbergId ?? 0),
    Number(book.totaltimesecs) || 0,
    ...(aozoraUrl ? [`https://www.aozora.gr.jp${aozoraUrl}`] : []),
  ];
}

const rows: (readonly (string | number)[])[] = [];
for (let offset = 0; ; offset += AT_ONCE) {
  const books = await booksFrom(offset);
  if (books.length === 0) break;
  rows.push(...books.map(rowOf).filter((row) => row !== null));
  console.log(`${offset + books.length} books`);
  await pause(PAUSE_MS);
}
rows.sort(([a], [b]) => Number(a) - Number(b));

const made = new Date().toISOString().slice(0, 10);
const lines = rows.map((row) => `    ${JSON.stringify(row)}`).join(',\n');
writeFileSync(
  fileURLToPath(
    new URL('../../main/books/content/shelves/librivoxIndex.generated.json', import.meta.url),
  ),
  `{\n  "made": "${made}",\n  "books": [\n${lines}\n  ]\n}\n`,
);

/*
 * Checks the shelf of opened books against storage in memory. Books are put on it, moved along by
 * chapter keys and taken off, and then read back through the lookups. The second and third tests
 * need a book that has left the shelf to be known still.
 */
import { beforeEach, expect, test } from 'vitest';
import { installMemoryStorage } from '../../../src/browser/memoryStorage';
import type { ShelfBook } from '../../../src/reader/records';
import {
  bookItemKey,
  loadFullTitle,
  openedBookOf,
  parseBookItemKey,
  putShelfBook,
  removeShelfBook,
  shelfEntryOf,
  updateShelfLine,
} from './begunBooks';

beforeEach(() => void installMemoryStorage());

const book = (id: string) => ({ id, title: id }) as ShelfBook;

test('a book keeps its place, and the shelf has room for sixty', async () => {
  await putShelfBook(book('gut:84'), 'en', 1);
  await updateShelfLine(bookItemKey('gut:84', 3), 12, 2);
  await updateShelfLine('rss:feed#1', 5, 3);
  // With gut:84 these make sixty, so the shelf is just full and b0 is the last on it.
  for (let index = 0; index < 59; index++) await putShelfBook(book(`b${index}`), 'en', 4);
  await putShelfBook(book('gut:84'), 'en', 5);
  await putShelfBook(book('one more'), 'en', 6);
  expect(await shelfEntryOf('gut:84')).toMatchObject({ chapter: 3, line: 12, at: 5 });
  expect(await shelfEntryOf('b0')).toBeNull();
  expect(await shelfEntryOf('b1')).not.toBeNull();
});

test('a book that was taken off the shelf is still known, and comes back when it is read on', async () => {
  await putShelfBook(book('gut:84'), 'en', 1, { chapter: 2, line: 7 });
  await removeShelfBook('gut:84');
  expect([await shelfEntryOf('gut:84'), (await openedBookOf('gut:84'))?.lang]).toEqual([
    null,
    'en',
  ]);
  // The entry is found among the books that left, which is how it gets back on the shelf.
  await updateShelfLine(bookItemKey('gut:84', 3), 12, 2);
  expect(await shelfEntryOf('gut:84')).toMatchObject({ chapter: 3, line: 12 });
});

test('a chapter is called after its book, too', async () => {
  await putShelfBook({ ...book('gut:84'), title: 'The Quay' }, 'en', 1);
  await removeShelfBook('gut:84');
  // One book that is known, one that never was, and an id that is no chapter key: only the first
  // gets a title before its own.
  const titles = ['article:book:gut:84:0', 'article:book:gut:99:0', 'film'].map((episodeId) =>
    loadFullTitle({ episodeId, title: 'I' }),
  );
  expect(await Promise.all(titles)).toEqual(['The Quay · I', 'I', 'I']);
});

// The id may hold colons itself; the number after the last one is the chapter.
test.each([
  ['book:gut:84:3', { bookId: 'gut:84', chapter: 3 }],
  ['book:gut', null],
])('reads the chapter of "%s"', (key, chapter) => expect(parseBookItemKey(key)).toEqual(chapter));

import { isRecord } from '../../../src/outsideData/checks';
import type { ShelfBook } from '../../../src/reader/records';
import { createSerialQueue } from '../../../src/state/serialQueue';
import { storageItem } from '../../../src/storage/storageItem';
import { useObservable } from '../kit';
import { followStored } from './followStored';

const MOST_BOOKS = 60;

/** A book that was opened, and how far the learner is. */
export interface ShelfEntry {
  readonly book: ShelfBook;
  readonly lang: string;
  /** Index; -1 before the first chapter was opened. */
  readonly chapter: number;
  readonly line: number;
  /** When it was used last, in milliseconds. */
  readonly at: number;
}

interface ChapterKey {
  readonly bookId: string;
  readonly chapter: number;
}

/** What a chapter is known by among the items of subscriptions. */
export const bookItemKey = (bookId: string, chapter: number): string => `book:${bookId}:${chapter}`;

export function parseBookItemKey(itemKey: string): ChapterKey | null {
  const [, bookId, chapter] = /^book:(.+):(\d+)$/s.exec(itemKey) ?? [];
  return bookId === undefined ? null : { bookId, chapter: Number(chapter) };
}

const isEntry = (stored: unknown): stored is ShelfEntry =>
  isRecord(stored) &&
  isRecord(stored.book) &&
  typeof stored.book.id === 'string' &&
  typeof stored.book.title === 'string' &&
  typeof stored.lang === 'string' &&
  [stored.chapter, stored.line, stored.at].every(Number.isFinite);

const parseShelf = (stored: unknown): readonly ShelfEntry[] =>
  Array.isArray(stored) ? stored.filter(isEntry) : [];

const item = storageItem<unknown>('local:bookShelf', { fallback: [] });
/** Books that left the shelf: lines that were saved in them still lead there. */
const leftItem = storageItem<unknown>('local:leftBooks', { fallback: [] });
const queue = createSerialQueue('bookShelf');
const shelf = followStored(item, parseShelf);

const readShelf = async () => parseShelf(await item.getValue());
const readLeft = async () => parseShelf(await leftItem.getValue());

const others = (entries: readonly ShelfEntry[], bookId: string) =>
  entries.filter(({ book }) => book.id !== bookId);
const find = (entries: readonly ShelfEntry[], bookId: string) =>
  entries.find(({ book }) => book.id === bookId);

/** The shelf changes only where `edit` answers another one. */
const change = (
  edit: (entries: readonly ShelfEntry[], left: readonly ShelfEntry[]) => readonly ShelfEntry[],
): Promise<void> =>
  queue(async () => {
    const [before, left] = [await readShelf(), await readLeft()];
    const edited = edit(before, left);
    if (edited === before) return;
    const after = edited.slice(0, MOST_BOOKS);
    const leaving = before.filter(({ book }) => !find(after, book.id));
    if (leaving.length > 0) {
      await leftItem.setValue([...leaving, ...left.filter(({ book }) => !find(leaving, book.id))]);
    }
    await item.setValue(after);
  });

/** Puts a book first. Without a position it keeps the one that it had. */
export const putShelfBook = (
  book: ShelfBook,
  lang: string,
  at: number,
  position?: Pick<ShelfEntry, 'chapter' | 'line'>,
): Promise<void> =>
  change((entries) => {
    const before = find(entries, book.id);
    const { chapter, line } = position ?? before ?? { chapter: -1, line: 0 };
    return [{ book, lang, chapter, line, at }, ...others(entries, book.id)];
  });

/** Notes the line that was reached in a chapter. Other items change nothing. */
export async function updateShelfLine(itemKey: string, line: number, at: number): Promise<void> {
  const key = parseBookItemKey(itemKey);
  if (!key) return;
  const { bookId, chapter } = key;
  await change((entries, left) => {
    const entry = find(entries, bookId) ?? find(left, bookId);
    return entry ? [{ ...entry, chapter, line, at }, ...others(entries, bookId)] : entries;
  });
}

export const removeShelfBook = (bookId: string): Promise<void> =>
  change((entries) => others(entries, bookId));

export const shelfEntryOf = async (bookId: string): Promise<ShelfEntry | null> =>
  find(await readShelf(), bookId) ?? null;

/** Of a book that was ever opened, also when it has left the shelf. */
export const openedBookOf = async (bookId: string): Promise<ShelfEntry | null> =>
  (await shelfEntryOf(bookId)) ?? find(await readLeft(), bookId) ?? null;

/** The opened books, the latest first. */
export const useBookShelf = (): readonly ShelfEntry[] => useObservable(shelf);

/** What a line is from: chapters have their book before them, as many are only called "I". */
export async function loadFullTitle({
  episodeId,
  title,
}: {
  readonly episodeId: string;
  readonly title: string;
}): Promise<string> {
  const place = parseBookItemKey(episodeId.replace(/^article:/, ''));
  const entry = place && (await openedBookOf(place.bookId).catch(() => null));
  return entry && entry.book.title !== title ? `${entry.book.title} · ${title}` : title;
}

import { isRecord } from '../../../../src/outsideData/checks';
import { storageItem } from '../../../../src/platform/browser/storageItem';
import type { ShelfBook } from '../../../../src/reader/records';
import { createSerialQueue } from '../../../../src/state/serialQueue';
import { useObservable } from '../../kit';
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
const queue = createSerialQueue('bookShelf');
const shelf = followStored(item, parseShelf);

const readShelf = async () => parseShelf(await item.getValue());

/** The shelf changes only where `edit` answers another one. */
const change = (edit: (entries: readonly ShelfEntry[]) => readonly ShelfEntry[]): Promise<void> =>
  queue(async () => {
    const before = await readShelf();
    const after = edit(before);
    if (after !== before) await item.setValue(after.slice(0, MOST_BOOKS));
  });

const others = (entries: readonly ShelfEntry[], bookId: string) =>
  entries.filter(({ book }) => book.id !== bookId);

/** Puts a book first. Without a position it keeps the one that it had. */
export const putShelfBook = (
  book: ShelfBook,
  lang: string,
  at: number,
  position?: Pick<ShelfEntry, 'chapter' | 'line'>,
): Promise<void> =>
  change((entries) => {
    const before = entries.find((entry) => entry.book.id === book.id);
    const { chapter, line } = position ?? before ?? { chapter: -1, line: 0 };
    return [{ book, lang, chapter, line, at }, ...others(entries, book.id)];
  });

/** Notes the line that was reached in a chapter. Other items change nothing. */
export async function updateShelfLine(itemKey: string, line: number, at: number): Promise<void> {
  const key = parseBookItemKey(itemKey);
  if (!key) return;
  const { bookId, chapter } = key;
  await change((entries) => {
    const entry = entries.find(({ book }) => book.id === bookId);
    return entry ? [{ ...entry, chapter, line, at }, ...others(entries, bookId)] : entries;
  });
}

export const removeShelfBook = (bookId: string): Promise<void> =>
  change((entries) => others(entries, bookId));

export const shelfEntryOf = async (bookId: string): Promise<ShelfEntry | null> =>
  (await readShelf()).find(({ book }) => book.id === bookId) ?? null;

/** The opened books, the latest first. */
export const useBookShelf = (): readonly ShelfEntry[] => useObservable(shelf);

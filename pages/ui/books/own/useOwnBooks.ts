/*
 * Holds the list of imported books and the actions that change it. The bridge's store is the
 * source of truth: the list is read on mount and again after each import or removal. Failed bridge
 * calls are logged here and don't reach the caller.
 */
import { useCallback, useEffect, useState } from 'react';
import type { BookImportResult, LocalBook } from '../../../../src/reader/records';
import { removeShelfBook } from '../../stores/begunBooks';
import type { BooksTools } from '../booksTools';

export interface OwnBooksState {
  readonly books: readonly LocalBook[];
  readonly isImporting: boolean;
  /** Files of the last import that are no books. */
  readonly failed: BookImportResult['failed'];
  importBooks(): Promise<void>;
  remove(bookId: string): Promise<void>;
}

const shelfIdOf = (bookId: string) => `local:${bookId}`;

/** The books that the learner brought. */
export function useOwnBooks(reader: BooksTools['reader']): OwnBooksState {
  const [books, setBooks] = useState<readonly LocalBook[]>([]);
  const [isImporting, setIsImporting] = useState(false);
  const [failed, setFailed] = useState<BookImportResult['failed']>([]);

  const load = useCallback(async () => {
    const stored = await reader.localBooks().catch((error) => {
      console.warn('[Tessaline] 导入的书没读到：', error);
      return null;
    });
    // A failed read keeps the list that is already shown instead of emptying it.
    if (stored) setBooks(stored);
  }, [reader]);
  useEffect(() => void load(), [load]);

  return {
    books,
    isImporting,
    failed,
    async importBooks() {
      setIsImporting(true);
      const result = await reader.bookImport().catch((error) => {
        console.error('[Tessaline] 书没导入：', error);
        return null;
      });
      // Without a result, the books and the earlier failures stay as they were; the busy state
      // ends either way.
      if (result) {
        setFailed(result.failed);
        await load();
      }
      setIsImporting(false);
    },
    async remove(bookId) {
      await reader
        .bookRemove(bookId)
        .catch((error) => console.warn('[Tessaline] 书没移除：', error));
      await removeShelfBook(shelfIdOf(bookId));
      // Takes the book out of sight before the store is read again. If the bridge couldn't remove
      // it, the reload brings it back.
      setBooks((before) => before.filter(({ id }) => id !== bookId));
      await load();
    },
  };
}

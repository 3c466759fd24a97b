/*
 * Sets up the books page and the opener for a book asked for from elsewhere. Both use one tools
 * object, so the opener can leave the book in tools.wanted and then navigate, and the page picks
 * it up when it renders.
 */
import { lazy, Suspense } from 'react';
import type { AppFrame, Page, Room } from '../frame';
import { openedBookOf } from '../stores/begunBooks';
import { createBooksTools } from './booksTools';

/**
 * React.lazy needs a default export, so the named component is wrapped as one.
 */
const BookLibrary = lazy(() =>
  import('./BookLibrary').then((module) => ({ default: module.BookLibrary })),
);

/** Public-domain books of each study language, and the learner's own. */
export function booksRoom(frame: AppFrame): Room {
  const tools = createBooksTools(frame);
  const page: Page<'books'> = {
    name: 'books',
    topBar: true,
    render: () => (
      <Suspense>
        <BookLibrary tools={tools} />
      </Suspense>
    ),
  };
  return {
    pages: [page],
    openers: {
      async book({ id }, _spot, signal) {
        const opened = await openedBookOf(id);
        // Checked right after the await, so that an aborted request neither navigates nor reports
        // a missing book.
        if (signal.aborted) return null;
        if (!opened) return '这本书找不到了';
        tools.wanted.set(opened);
        frame.navigation.go('books');
        return null;
      },
    },
  };
}

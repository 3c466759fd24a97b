import { lazy, Suspense } from 'react';
import type { AppFrame, Page, Room } from '../frame';
import { createBooksTools } from './booksTools';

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
  return { pages: [page] };
}

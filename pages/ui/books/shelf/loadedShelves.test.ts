/*
 * Runs `createFreeBooks` against a fake `bookShelf` and fake timers, which stand in for the typing
 * pause and the wait before a retry. `shelvesOf` wraps an answer function in a store and records
 * the calls, so the tests can check both what is shown and what was asked for.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ShelfBook, ShelfPage } from '../../../../src/reader/records';
import { createFreeBooks } from './loadedShelves';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const book = (id: string, text: ShelfBook['text'] = null): ShelfBook => ({
  id,
  title: id,
  author: '',
  cover: null,
  audio: null,
  text,
});

function shelvesOf(answer: (lang: string, page: number, words?: string) => ShelfPage | null) {
  const bookShelf = vi.fn(async (lang: string, page: number, words?: string) =>
    answer(lang, page, words),
  );
  const shelves = createFreeBooks({ bookShelf });
  return {
    shelves,
    bookShelf,
    // Lets 400 ms of fake time pass, so the delayed request goes out and its reply is taken up
    // before the caller goes on.
    async show(lang: string, words = '') {
      shelves.show(lang, words);
      await vi.advanceTimersByTimeAsync(400);
    },
    ids: () => shelves.get().shelf?.books.map(({ id }) => id),
  };
}

test('a shelf is asked for once, a search after a rest, and half a shelf again', async () => {
  const { shelves, bookShelf, show, ids } = shelvesOf((lang, _page, words = '') => ({
    books: [book(lang + words)],
    more: false,
    ...(lang === 'en' && { partial: true }),
  }));
  await show('ja');
  // Each call clears the timer of the one before, so only the last is sent, trimmed from `kok ` to
  // `kok`.
  for (const typed of ['k', 'ko', 'kok ']) shelves.show('ja', typed);
  await vi.advanceTimersByTimeAsync(400);
  expect(ids()).toEqual(['jakok']);
  shelves.show('ja', '');
  expect(ids()).toEqual(['ja']);
  await show('en');
  // The English reply is partial and so was not kept; this second visit has to ask again, while
  // `ja` came back above without a call.
  await show('en');
  expect(bookShelf.mock.calls).toEqual([
    ['ja', 1, undefined],
    ['ja', 1, 'kok'],
    ['en', 1, undefined],
    ['en', 1, undefined],
  ]);
});

test('more books join those that are there, even if another shelf is shown by then', async () => {
  const { shelves, show, ids } = shelvesOf((lang, page) => ({
    books: [
      book(page === 1 ? lang : `${lang}${page}`),
      book(page === 1 ? 'gut:7' : 'lv:1', { gutenberg: 7 }),
    ],
    more: page < 3,
  }));
  await show('ja');
  // Not awaited yet: `show('fr')` switches shelves before the reply is handled, so page 2 is kept
  // under `ja` without being shown.
  const more = shelves.loadMore();
  await show('fr');
  await more;
  expect(ids()).toEqual(['fr', 'gut:7']);
  shelves.show('ja', '');
  // `lv:1` is missing because its `text` equals that of `gut:7`; works are matched by text where
  // they have one, and by id otherwise.
  expect([ids(), shelves.get().isLoadingMore]).toEqual([['ja', 'gut:7', 'ja2'], false]);
  await shelves.loadMore();
  expect([ids(), shelves.get().shelf?.more]).toEqual([['ja', 'gut:7', 'ja2', 'ja3'], false]);
});

test.each([
  ['a shelf that fails says so', null, true],
  ['half a shelf without books is no failure', { books: [], more: false, partial: true }, false],
] as const)('%s, and comes by itself', async (_, answer, failed) => {
  let isOnline = false;
  const { shelves, show, ids } = shelvesOf(() =>
    isOnline ? { books: [book('a')], more: false } : answer,
  );
  await show('ja');
  expect(shelves.get().failed).toBe(failed);
  isOnline = true;
  // The retry was set within the first 400 ms, so a further 125 seconds are sure to reach it.
  await vi.advanceTimersByTimeAsync(125_000);
  expect([shelves.get().failed, ids()]).toEqual([false, ['a']]);
});

/*
 * Checks how a show's list grows page by page and when it stops. The fake reader gives the same
 * first answer on every opening and then hands out the prepared pages in order.
 */
import { expect, test, vi } from 'vitest';
import type { BrowseItem, BrowsePage } from '../../../src/reader/records';
import { createShowBrowse, type FoundShow } from './showBrowse';

const item = (title: string): BrowseItem => ({
  title,
  summary: '',
  durationSec: null,
  audioUrl: null,
  imageUrl: null,
  link: null,
  publishedAt: null,
  membersOnly: false,
});

const found: FoundShow = {
  status: 'found',
  url: 'https://a.example/feed',
  kind: 'youtube',
  title: 'A',
  author: null,
  imageUrl: null,
  description: '',
  subscribedKey: null,
  items: [item('1')],
  more: true,
};

function browse(pages: readonly (BrowsePage | Error)[]) {
  // Copied because shift() removes the pages from the array.
  const rest = [...pages];
  const browseMore = vi.fn(async () => {
    const page = rest.shift();
    // An Error in the list makes the request fail; loadMore takes that for an empty last page.
    if (!page || page instanceof Error) throw page;
    return page;
  });
  return { browseMore, show: createShowBrowse({ browse: async () => found, browseMore }, 'a') };
}

test.each([
  { ends: 'the last page', pages: [{ items: [item('2')], more: false }], titles: ['1', '2'] },
  { ends: 'an empty page', pages: [{ items: [], more: true }], titles: ['1'] },
  { ends: 'a failure', pages: [new Error('503')], titles: ['1'] },
])('a channel grows until $ends', async ({ pages, titles }) => {
  const { show, browseMore } = browse(pages);
  await show.open();
  // Whoever scrolls asks again and again.
  await Promise.all([show.loadMore(), show.loadMore()]);
  await show.loadMore();
  // Of the two calls at once, the second finds isLoadingMore already set and returns. The later
  // one finds more false, even after the empty page that claimed there was more.
  expect(browseMore).toHaveBeenCalledTimes(1);
  const { items, more, isLoadingMore } = show.get();
  expect({ titles: items.map(({ title }) => title), more, isLoadingMore }).toEqual({
    titles,
    more: false,
    isLoadingMore: false,
  });
});

test('a show that was left, or is read anew, gets no page of before', async () => {
  const { show } = browse([{ items: [item('2')], more: true }]);
  await show.open();
  // Not awaited, so the page is still on its way when the show is opened again. It belongs to the
  // earlier opening and is dropped on arrival, leaving only the first item.
  const late = show.loadMore();
  await show.open();
  await late;
  expect(show.get().items.map(({ title }) => title)).toEqual(['1']);
});

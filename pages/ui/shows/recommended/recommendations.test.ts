/*
 * Loads recommendations from a fake reader whose previews and chart are fixed, then checks the
 * order, the filtering and the limit of the result. Each featured address stands for one outcome,
 * and only "good" yields a card from its preview.
 */
import { expect, test } from 'vitest';
import type { FeedPreview, ListedShow } from '../../../../src/reader/records';
import type { RecommendedSource } from './lists/recommendedLists';
import { loadRecommendations } from './recommendations';

const source = (url: string): RecommendedSource => ({
  kind: 'podcast',
  title: url,
  url: `https://${url}/feed`,
  why: 'slow',
});

const preview = (url: string, more: object = {}): FeedPreview => ({
  status: 'found',
  url,
  kind: 'podcast',
  title: `Show ${url}`,
  author: null,
  imageUrl: 'c.png',
  description: '',
  subscribedKey: null,
  cadence: '',
  total: 7,
  fullText: false,
  otherLanguage: null,
  recent: [{ title: 'Newest', durationSec: 60, audioUrl: 'a', imageUrl: null, summary: 'About' }],
  ...more,
});

/**
 * Written with http and a trailing slash, unlike the featured https address, so duplicates are
 * only caught if addresses are normalized.
 */
const listed = (url: string, subscribedKey: string | null = null): ListedShow => ({
  title: url,
  author: '',
  imageUrl: null,
  feedUrl: `http://${url}/feed/`,
  total: 0,
  genre: '',
  subscribedKey,
});

const previews: Readonly<Record<string, FeedPreview>> = {
  'https://good/feed': preview('good'),
  'https://other-address/feed': preview('other-address', { subscribedKey: 'k' }),
  'https://empty/feed': preview('empty', { recent: [] }),
  'https://gone/feed': { status: 'broken', url: 'gone' },
};

const load = (chart: () => Promise<readonly ListedShow[]>) =>
  loadRecommendations('ja', {
    reader: {
      async preview(url) {
        // "offline" has no entry and throws, which must cost that one show and not the whole list.
        const found = previews[url];
        if (!found) throw new Error('offline');
        return found;
      },
      topShows: chart,
    },
    // The capitals check that a subscribed address is normalized before it is compared.
    subscribed: () => ['http://KNOWN/feed'],
    featured: () =>
      ['good', 'known', 'other-address', 'empty', 'gone', 'offline'].map((url) => source(url)),
  });

test('what suits learners comes first, each show once, and nothing that is subscribed to', async () => {
  // "good" is already a card and "known" is subscribed to, so both drop out of the chart.
  // "offline" stays, since its failed preview made no card.
  const charted = ['good', 'known', 'offline', ...Array.from({ length: 40 }, (_, at) => `n${at}`)];
  const cards = await load(async () => [listed('mine', 'k'), ...charted.map((url) => listed(url))]);
  // The newest item has no image, so the show's c.png takes its place.
  expect(cards[0]).toEqual({
    feedUrl: 'https://good/feed',
    kind: 'podcast',
    showTitle: 'Show good',
    showImage: 'c.png',
    title: 'Newest',
    image: 'c.png',
    durationSec: 60,
    summary: 'About',
    why: 'slow',
    where: null,
    genre: null,
    total: 7,
  });
  const rest = cards.slice(1).map(({ title }) => title);
  // 41 chart shows are left and 30 are kept: "offline" and then n0 to n28.
  expect([rest.length, rest[0], rest[1], rest.at(-1)]).toEqual([30, 'offline', 'n0', 'n28']);
});

test('without a chart there are still the others', async () => {
  // A rejected chart counts as an empty one, so the previewed card still comes back.
  const cards = await load(() => Promise.reject(new Error('503')));
  expect(cards.map(({ showTitle }) => showTitle)).toEqual(['Show good']);
});

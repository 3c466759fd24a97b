import { expect, test } from 'vitest';
import { cadenceOf } from '../../../src/reader/howOften';
import { podcastPlatformOf } from '../../../src/reader/podcastPlatforms';
import type { DirectoryShow } from '../../../src/reader/records';
import { typedUrl } from '../../../src/reader/typedAddress';
import { iconInPage } from '../subscriptions/chooseSiteIcon';
import { appleIdOf, parseAppleLookup, parseAppleSearch, parseAppleTop } from './appleDirectory';
import { matchXiaoyuzhouShow, parseXiaoyuzhouPage, xiaoyuzhouSearchTerm } from './xiaoyuzhou';

test.each([
  [' example.com/feed ', 'https://example.com/feed'],
  ['feed://example.com/feed', 'https://example.com/feed'],
  ['PODCAST:https://example.com/feed', 'https://example.com/feed'],
  ['http://me:secret@example.com/feed', 'http://me:secret@example.com/feed'],
  ['@abc', 'https://www.youtube.com/@abc'],
  ['@日本語の時間', 'https://www.youtube.com/@日本語の時間'],
  ['@ab', null],
  ['news', null],
  ['japanese news', null],
  ['', null],
])('"%s" means %s', (typed, url) => expect(typedUrl(typed)).toBe(url));

test.each([
  ['https://podcasts.apple.com/jp/podcast/%E6%9C%9D/id1600000001?i=1000700000000', '1600000001'],
  ['https://itunes.apple.com/podcast/id99', '99'],
  ['https://podcasts.apple.com/jp/podcast/grid7/x', null],
  ['https://apple.example/id99', null],
])('the directory number in %s is %s', (address, id) => expect(appleIdOf(address)).toBe(id));

const chartEntry = (id: string) => ({ id: { attributes: { 'im:id': id } } });

test.each([
  [{ entry: [chartEntry('2'), {}, chartEntry('1')] }, ['2', '1']],
  [{ entry: chartEntry('2') }, ['2']],
  [{}, []],
])('reads the chart %j', (feed, ids) =>
  expect(parseAppleTop(JSON.stringify({ feed }))).toEqual(ids),
);

test('shows come in the order of the chart, without those that have no feed', () => {
  const picture = 'https://a.example/2.png';
  const results = [
    { collectionId: 1, collectionName: 'One', feedUrl: 'https://a.example/1', genreIds: ['26'] },
    {
      collectionId: 2,
      collectionName: 'Two',
      feedUrl: 'https://a.example/2',
      artworkUrl100: picture,
    },
    { collectionId: 3, collectionName: 'Only here' },
  ];
  const text = `\n\n${JSON.stringify({ results })}\n`;
  const nothing = { author: '', imageUrl: null, total: 0, genre: '' };
  expect(parseAppleLookup(text, ['4', '3', '2', '1'])).toEqual([
    { ...nothing, title: 'Two', feedUrl: 'https://a.example/2', imageUrl: picture, appleId: '2' },
    { ...nothing, title: 'One', feedUrl: 'https://a.example/1', genreIds: ['26'], appleId: '1' },
  ]);
});

test('no more shows than a page can take', () => {
  const results = Array(9999).fill({ collectionName: 'One', feedUrl: 'https://a.example/1' });
  expect(parseAppleSearch(JSON.stringify({ results }))).toHaveLength(200);
});

const show = (
  title: string,
  feedUrl = `https://a.example/${title}`,
  author = '',
): DirectoryShow => ({
  title,
  author,
  feedUrl,
  imageUrl: null,
  total: 0,
  genre: '',
});

test('finds the same show in the directory, and rather none than another', () => {
  const page = (pageProps: unknown) =>
    `<script id=__NEXT_DATA__ type="application/json">${JSON.stringify({ props: { pageProps } })}</script>`;
  const podcast = { pid: '1', title: '「港口」早报：関西', author: '海风' };
  const wanted = { title: podcast.title, author: podcast.author };
  expect(parseXiaoyuzhouPage(page({ podcast }))).toEqual(wanted);
  expect(parseXiaoyuzhouPage(page({ episode: { podcast } }))).toEqual(wanted);
  expect(parseXiaoyuzhouPage(page({ statusCode: 404 }))).toBeNull();
  expect(xiaoyuzhouSearchTerm(wanted)).toBe('港口 早报：関西');

  const same = show('港口早报关西');
  const onPlatform = show('港口早报关西', 'https://feed.xyzfm.space/abc');
  const longer = show('港口早报关西 第二季', undefined, '海风');
  expect(matchXiaoyuzhouShow(wanted, [longer, same])).toBe(same);
  expect(matchXiaoyuzhouShow(wanted, [same, onPlatform])).toBe(onPlatform);
  expect(matchXiaoyuzhouShow(wanted, [show('港口'), show('早报')])).toBeNull();
});

test.each([
  ['<link rel="apple-touch-icon" href="/t.png"><link rel=icon sizes=32x32 href=/i.png>', '/t.png'],
  [
    '<link rel="icon" sizes="192x192" href="/l.png"><link rel=icon sizes="16x16 64x64" href=/m.png>',
    '/m.png',
  ],
  ['<link rel="icon" href="/s.ico"><link rel="icon" type="image/svg+xml" href="/v">', '/v'],
  ['<base href="/b/"><link rel="shortcut icon" href="i.png?a=1&amp;b=2">', '/b/i.png?a=1&b=2'],
  ['<link rel="mask-icon" href="/m.svg"></head><link rel="icon" href="/late.png">', '/favicon.ico'],
  ['<link rel="icon" href="data:image/png,x">', '/favicon.ico'],
])('the icon of %s is %s', (head, path) => {
  expect(iconInPage(head, 'https://site.example/a/page')).toBe(`https://site.example${path}`);
});

const everyDays = (days: number, count: number) =>
  Array.from({ length: count }, (_, index) => index * days * 86_400_000);

test.each([
  [everyDays(7, 12), '每周一期'],
  [everyDays(60, 5), '不定期'],
  [everyDays(1, 2), ''],
  [[...everyDays(1, 2), null, undefined], ''],
  // With an even number of gaps the longer of the two in the middle counts.
  [[0, 1, 11].map((day) => day * 86_400_000), '每两周一期'],
])('the rhythm of %j is "%s"', (dates, words) => expect(cadenceOf(dates, 'podcast')).toBe(words));

test.each([
  ['https://anchor.fm/s/1/podcast/rss', 'Spotify'],
  ['http://rss.LIZHI.fm./1.xml', '荔枝'],
  ['https://notlizhi.fm/1.xml', undefined],
])('%s is published on %s', (feedUrl, name) => expect(podcastPlatformOf(feedUrl)?.name).toBe(name));

test('a hostile page is read in one go, however long it is', () => {
  const count = 200_000;
  const pages = [
    '<link ',
    '<base',
    '<script id=__NEXT_DATA__>',
    `<link rel=icon sizes=${'1'.repeat(9)}`,
  ];
  const start = process.threadCpuUsage();
  for (const page of pages) {
    expect(iconInPage(page.repeat(count), 'https://a.example/')).toBe(
      'https://a.example/favicon.ico',
    );
    expect(parseXiaoyuzhouPage(page.repeat(count))).toBeNull();
  }
  // Going back over it for each tag would take hours.
  expect(process.threadCpuUsage(start).user / 1000).toBeLessThan(10_000);
});

import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ImportReport } from '../../../src/reader/records';
import { transcriptToSrt } from '../../../src/reader/transcripts';
import { type Fetched, textOf, type WebInit } from '../../network';
import { openReaderStore, type ReaderStore } from '../../readerStore';
import { parseFeed } from '../feeds';
import { createReaderService, type ReaderServiceDeps } from '.';

interface Page {
  readonly status?: number;
  readonly body?: string;
  readonly headers?: Readonly<Record<string, string>>;
  /** Where it has moved for good. */
  readonly movedTo?: string;
  readonly after?: Promise<unknown>;
}

const HOUR = 3_600_000;
const START = Date.UTC(2026, 0, 10);

let dir: string;
let store: ReaderStore;
let now: number;
/** What the web answers; an address that is missing can't be reached. */
let web: Record<string, Page>;
let asked: string[];
let sent: WebInit[];

async function fetch(address: string, init: WebInit = {}): Promise<Fetched> {
  asked.push(address);
  sent.push(init);
  const page = web[address];
  if (!page) throw new Error('net::ERR_CONNECTION_REFUSED');
  const { status = 200, body = '', headers = {}, movedTo = address } = page;
  await page.after;
  if (page.movedTo) init.onRedirect?.(page.movedTo);
  const response = new Response(status === 304 ? null : body, { status, headers });
  return Object.defineProperties(response, {
    url: { value: movedTo },
    keptUrl: { value: movedTo },
  }) as Fetched;
}

const feed = (title: string, language = 'ja') =>
  `<rss version="2.0"><channel><title>${title}</title><language>${language}</language><item>
    <guid>1</guid><title>第一話</title><enclosure url="https://cdn.example/${title}.mp3"/>
  </item></channel></rss>`;
const feedPage = (title: string, language?: string): Page => ({ body: feed(title, language) });

function start(deps: Partial<ReaderServiceDeps> = {}) {
  return createReaderService({
    store,
    fetch,
    jobs: {
      parseFeed: async (document, url) => parseFeed(textOf(document), url),
      toSrt: async (document, type) => transcriptToSrt(textOf(document), type),
      detectLanguage: async () => null,
    },
    changed: () => {},
    onImport: () => {},
    studyLang: () => 'ja',
    now: () => now,
    ...deps,
  });
}

beforeEach(() => {
  dir = mkdtempSync(join(tmpdir(), 'service-'));
  now = START;
  store = openReaderStore(join(dir, 'reader.sqlite'), () => now);
  web = {};
  asked = [];
  sent = [];
});
afterEach(() => {
  store.close();
  rmSync(dir, { recursive: true, force: true });
});

test.each([
  [
    'a linked feed',
    '<link rel="alternate" type="application/rss+xml" href="/news.xml">',
    '/news.xml',
  ],
  ['a feed at a usual place', '<p>no link</p>', '/rss.xml'],
])('finds %s behind a page, and subscribes to it without a second look', async (_, body, path) => {
  web = { 'https://site.example/a': { body }, [`https://site.example${path}`]: feedPage('news') };
  // Everything else there is its home page.
  for (const other of ['/feed', '/rss']) web[`https://site.example${other}`] = { body };
  const service = start();
  const url = `https://site.example${path}`;
  const found = { status: 'found', url, title: 'news', total: 1, subscribedKey: null };
  expect(await service.preview('site.example/a')).toMatchObject(found);
  asked = [];
  const key = await service.subscribe(url);
  expect(asked).toEqual([]);
  expect(store.sources()).toMatchObject([{ key, url, title: 'news' }]);
  expect(await service.preview(url)).toMatchObject({ ...found, subscribedKey: key });
});

test("a site that doesn't name its page gets the icon of its home page", async () => {
  const url = 'https://site.example/blog/rss.xml';
  web = {
    [url]: { body: feed('blog').replace(/<enclosure[^>]*>/, '') },
    'https://site.example/': { body: '<link rel="icon" href="/blog.png">' },
  };
  const key = await start().subscribe(url);
  await vi.waitFor(() => expect(store.source(key)?.iconUrl).toBe('https://site.example/blog.png'));
});

test.each([
  ['two words', { status: 'broken', url: 'two words' }],
  ['gone.example', { status: 'broken', url: 'https://gone.example' }],
  ['plain.example', { status: 'nofeed', url: 'https://plain.example' }],
  ['@nobody', { status: 'youtube', url: 'https://www.youtube.com/@nobody' }],
])('a preview of "%s" says why there is none', async (typed, preview) => {
  web = { 'https://plain.example': { body: '<p>' } };
  expect(await start().preview(typed)).toEqual(preview);
});

test('the limit holds for clicks close together, and a feed that was refused is kept', async () => {
  const urls = ['https://a.example/1', 'https://a.example/2'];
  web = Object.fromEntries(urls.map((url) => [url, feedPage(url)]));
  const service = start();
  service.setPolicy({ sourcesLimit: 1 });
  const results = await Promise.allSettled(urls.map((url) => service.subscribe(url)));
  expect(results).toMatchObject([
    { status: 'fulfilled' },
    { reason: { message: 'sources-full:1', limit: 1 } },
  ]);
  await service.subscribe(urls[0] as string);

  await service.preview(urls[1] as string);
  await expect(service.subscribe(urls[1] as string)).rejects.toThrow('sources-full:1');
  service.setPolicy({ sourcesLimit: 2 });
  asked = [];
  await service.subscribe(urls[1] as string);
  expect([asked, store.sourceCount()]).toEqual([[], 2]);
});

test('a larger plan counts with the next subscription, and is asked for once in an import', async () => {
  const urls = [1, 2, 3, 4].map((name) => `https://a.example/${name}`);
  web = Object.fromEntries(urls.map((url) => [url, feedPage(url)]));
  const askPolicy = vi.fn(async () => service.setPolicy({ sourcesLimit: 2 }));
  const service = start({ askPolicy });
  service.setPolicy({ sourcesLimit: 1 });
  const results = await Promise.allSettled(urls.map((url) => service.subscribe(url)));
  expect(results.map(({ status }) => status === 'fulfilled')).toEqual([true, true, false, false]);
  expect(askPolicy).toHaveBeenCalledOnce();
});

test('a refresh keeps everything, whatever the server answers', async () => {
  const url = 'https://a.example/feed';
  web[url] = { ...feedPage('show'), headers: { etag: 'W/"1"' } };
  const service = start();
  const key = await service.subscribe(url);
  store.markRead([`${key}#1`], true);
  const after = async (page: Page | undefined, hours = 1) => {
    now += hours * HOUR;
    if (page) web[url] = page;
    else delete web[url];
    await service.refresh(undefined, true);
    const { lastError, unread, total, fetchedAt } = store.sources()[0] ?? {};
    expect(fetchedAt).toBe(now);
    return [lastError, total, unread, sent.at(-1)?.headers?.['if-none-match']];
  };
  expect(await after({ status: 500 })).toEqual(['500', 1, 0, 'W/"1"']);
  expect(await after({ status: 304 })).toEqual([null, 1, 0, 'W/"1"']);
  expect(await after({ body: '<p>log in</p>' })).toEqual(['不是订阅源', 1, 0, 'W/"1"']);
  expect(await after(undefined)).toEqual(['net::ERR_CONNECTION_REFUSED', 1, 0, 'W/"1"']);
  // The next day it is asked for whole again, in case the server says "unchanged" for ever.
  expect(await after(feedPage('show'), 24)).toEqual([null, 1, 0, undefined]);
  // The clock was a day ahead, and is set right.
  expect(await after(feedPage('show'), -24)).toEqual([null, 1, 0, undefined]);
});

test('every source is asked each half hour, though answers take a moment', async () => {
  const url = 'https://a.example/feed';
  web[url] = feedPage('show');
  const service = start();
  await service.subscribe(url);
  now += HOUR;
  asked = [];
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] });
  let hear = () => {};
  const stop = service.startTimer(() => hear());
  async function pass(ms: number) {
    const { promise: refreshed, resolve } = Promise.withResolvers<void>();
    hear = resolve;
    now += ms;
    vi.advanceTimersByTime(ms);
    now += 2000;
    await refreshed;
  }
  await pass(5000);
  await pass(HOUR / 2 - 5000);
  await pass(HOUR / 2);
  stop();
  vi.useRealTimers();
  expect(asked).toEqual([url, url, url]);
});

test('a site that wants to be left alone is not asked, and no source twice at a time', async () => {
  const urls = ['https://a.example/1', 'https://a.example/2', 'https://b.example/1'];
  web = Object.fromEntries(urls.map((url) => [url, feedPage(url)]));
  const service = start();
  for (const url of urls) await service.subscribe(url);
  now += HOUR;
  asked = [];
  await Promise.all([service.refresh(), service.refresh(undefined, true), service.refresh()]);
  expect(asked.toSorted()).toEqual(urls);

  for (const url of urls.slice(0, 2)) {
    web[url] = { status: 429, headers: { 'retry-after': '7200' } };
  }
  await service.refresh();
  now += 0.9 * HOUR;
  web['https://b.example/1'] = { ...feedPage('moved'), movedTo: 'https://a.example/3' };
  asked = [];
  await service.refresh();
  expect(asked).toEqual(['https://b.example/1']);
  expect(store.sources().map(({ lastError }) => lastError)).toEqual(
    Array(3).fill('网站让稍后再来'),
  );
});

test('a source that is removed while it is refreshed stays removed', async () => {
  const url = 'https://a.example/feed';
  web = { [url]: feedPage('show') };
  const service = start();
  const key = await service.subscribe(url);
  const { promise: after, resolve: answer } = Promise.withResolvers<void>();
  web[url] = { ...feedPage('show'), after };
  const refresh = service.refresh();
  await vi.waitFor(() => expect(asked).toHaveLength(2));
  await service.unsubscribe(key);
  answer();
  await refresh;
  expect(store.sourceCount()).toBe(0);
});

const OLD = 'https://a.example/feed';
const NEW = 'https://new.example/feed';
const announcing = (address: string): Page => ({
  body: feed('show').replace(
    '<item>',
    `<itunes:new-feed-url xmlns:itunes="http://www.itunes.com/dtds/podcast-1.0.dtd">${address}</itunes:new-feed-url><item>`,
  ),
});

test.each([
  ['redirects for good', { ...feedPage('show'), movedTo: NEW }, NEW],
  ['names its new address', announcing(NEW), NEW],
  ['names a dead address', announcing('https://dead.example/feed'), OLD],
])('a show that %s stays the same subscription', async (_, old, url) => {
  web = { [OLD]: feedPage('show') };
  const service = start();
  const key = await service.subscribe(OLD);
  web = { [OLD]: old, [NEW]: feedPage('show') };
  now += 24 * HOUR;
  await service.refresh();
  expect(store.sources()).toMatchObject([{ key, url, total: 1, lastError: null }]);
  expect(await service.preview(url)).toMatchObject({ subscribedKey: key });
  expect(await service.subscribe(url)).toBe(key);
});

const bearing = (guid: string, page: Page): Page => ({
  ...page,
  body: (page.body ?? '').replace(
    '<item>',
    `<podcast:guid xmlns:podcast="https://podcastindex.org/namespace/1.0">${guid}</podcast:guid><item>`,
  ),
});

test("a feed that bears a subscribed show's id takes nothing from it", async () => {
  const other = 'https://other.example/feed';
  web = { [OLD]: bearing('G', feedPage('show')), [other]: bearing('G', feedPage('other')) };
  const service = start();
  const key = await service.subscribe(OLD);
  const show = { key, url: OLD, title: 'show', total: 1 };
  expect(key).toBe('podcast:G');

  expect(await service.preview(other)).toMatchObject({ subscribedKey: null });
  expect(await service.browse(other)).toMatchObject({ subscribedKey: null });
  const episode = await service.adoptEpisode(other, 'https://cdn.example/other.mp3');
  expect(episode).toMatchObject({ sourceTitle: 'other' });
  expect(store.sources()).toMatchObject([show]);
  for (const _ of ['first', 'second time']) {
    expect(await service.subscribe(other)).toBe('rss:https://other.example/feed');
    await service.refresh();
    expect(store.sources().toSorted((a, b) => a.key.localeCompare(b.key))).toMatchObject([
      show,
      { url: other, title: 'other', total: 1 },
    ]);
  }
});

test("no show's id reaches into the episodes of another one", async () => {
  const other = 'https://other.example/feed';
  const withItem = (guid: string, page: Page): Page => ({
    body: page.body?.replace('<guid>1<', `<guid>${guid}<`),
  });
  web = {
    [OLD]: bearing('G', withItem('show#1', feedPage('show'))),
    [other]: bearing('G#show', feedPage('other')),
  };
  const service = start();
  for (const url of [OLD, other]) await service.subscribe(url);
  expect(store.sources()).toMatchObject([{ total: 1 }, { total: 1 }]);
});

test.each([
  ['redirects there', { ...feedPage('show'), movedTo: NEW }],
  ['names it', announcing(NEW)],
  ['is gone', { status: 410 }],
])('a show is known at its new address when its old one %s', async (_, old) => {
  web = { [OLD]: { ...bearing('G', feedPage('show')), headers: { etag: '1' } } };
  const service = start();
  const key = await service.subscribe(OLD);
  web = { [OLD]: old, [NEW]: bearing('G', feedPage('show')) };
  expect(await service.preview(NEW)).toMatchObject({ subscribedKey: key });
  expect(await service.subscribe(NEW)).toBe(key);
  expect(store.sources()).toMatchObject([{ key, url: NEW, total: 1 }]);
});

test('videos keep their dates and descriptions while the feed of their channel is away', async () => {
  const url = `https://www.youtube.com/feeds/videos.xml?channel_id=UC${'a'.repeat(22)}`;
  web[url] = {
    body: `<feed xmlns="http://www.w3.org/2005/Atom" xmlns:yt="http://www.youtube.com/xml/schemas/2015">
      <yt:channelId>UC1</yt:channelId><title>港</title><entry><id>yt:video:aaaaaaaaaaa</id>
      <title>朝</title><published>2026-01-01</published><summary>朝の港</summary></entry></feed>`,
  };
  const videos = [{ id: 'aaaaaaaaaaa', title: '朝', published: '1 week ago' }];
  const service = start({
    youtube: {
      channelId: async () => null,
      channel: async (channelId) => ({
        channelId,
        title: '港',
        description: '',
        avatarUrl: undefined,
        videos,
      }),
      videos: async () => ({ videos, more: false }),
      membersOnly: async () => null,
    },
  });
  const key = await service.subscribe(url);
  const video = { summary: '朝の港', publishedAt: Date.UTC(2026, 0, 1) };
  expect(await store.sourceItems(key)).toMatchObject([video]);
  delete web[url];
  await service.refresh(key);
  expect(store.source(key)?.lastError).toBeNull();
  expect(await store.sourceItems(key)).toMatchObject([video]);
});

test("the product's server fetches what can't be reached, but never a private feed", async () => {
  const log = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const relay = vi.fn(async (address: string) => ({
    url: address,
    keptUrl: address,
    status: 200,
    contentType: 'application/xml',
    bytes: Buffer.from(feed('relayed')),
    headers: new Headers(),
  }));
  const service = start({ relay });
  expect(await service.preview('a.example/feed')).toMatchObject({ title: 'relayed' });
  const secrets = ['https://me:s3cret@a.example/feed', 'https://a.example/feed?token=s3cret'];
  for (const address of secrets) {
    expect(await service.preview(address)).toMatchObject({ status: 'broken' });
  }
  expect(relay.mock.calls).toEqual([['https://a.example/feed', {}]]);
  expect(JSON.stringify(log.mock.calls)).not.toContain('s3cret');
});

test('an episode of a show that is not subscribed to can be kept and played', async () => {
  const url = 'https://a.example/feed';
  web = { [url]: feedPage('show') };
  const service = start();
  expect(await service.browse(url)).toMatchObject({ status: 'found', subscribedKey: null });
  const episode = await service.adoptEpisode(url, 'https://cdn.example/show.mp3');
  expect(episode).toMatchObject({ title: '第一話' });
  expect(await service.adoptEpisode(url, 'https://cdn.example/show.mp3')).toEqual(episode);
  expect(await service.adoptEpisode(url, 'https://cdn.example/other.mp3')).toBeNull();
  expect([asked, store.sources()]).toEqual([[url], []]);
});

test('a throttled directory is left alone for a while', async () => {
  const search = (term: string) =>
    `https://itunes.apple.com/search?media=podcast&entity=podcast&country=jp&lang=ja_jp&limit=50&term=${term}`;
  const body = JSON.stringify({
    results: [{ collectionName: 'News', feedUrl: 'https://a.example/feed' }],
  });
  web = { [search('n')]: { status: 403 }, [search('ne')]: { body }, [search('new')]: { body } };
  const service = start();
  expect([await service.searchShows('n'), await service.searchShows('ne')]).toEqual([[], []]);
  // Learners are told of that in place of "nothing found".
  await expect(service.searchShows('ne', 'jp', true, true)).rejects.toThrow('out of reach');
  expect(asked).toEqual([search('n')]);
  now += 300_000;
  const [show] = await service.searchShows(' new ');
  expect(show).toMatchObject({ title: 'News', subscribedKey: null });
  await Promise.all([service.searchShows('new'), service.searchShows('new')]);
  expect(asked).toHaveLength(2);
});

test('an import tells what became of each entry, and stops at the limit only', async () => {
  const urls = [1, 2, 3, 4].map((number) => `https://a.example/${number}`);
  const [known = '', foreign = '', first = '', second = ''] = urls;
  web = Object.fromEntries(urls.map((url) => [url, feedPage(`Show ${url.at(-1)}`)]));
  web[foreign] = feedPage('Show 2', 'fr-FR');
  web[first] = { ...feedPage('Show 3'), headers: { 'content-type': 'text/xml' } };
  const progress: number[] = [];
  const service = start({ onImport: ({ done }) => progress.push(done) });
  service.setPolicy({ sourcesLimit: 2 });
  await service.subscribe(known);

  const closed = 'https://open.spotify.com/show/1';
  const entries = [...urls, closed, 'https://gone.example/feed'];
  const outlines = entries.map((url) => `<outline text="In file" xmlUrl="${url}"/>`).join('');
  const report = await service.importOpml(`<opml version="2.0"><body>${outlines}</body></opml>`);
  const admitted = store.sources().find(({ url }) => url !== known);
  const refused = admitted?.url === first ? 'Show 4' : 'Show 3';
  expect(report).toEqual({
    total: 6,
    added: [{ title: admitted?.title ?? '', imageUrl: null }],
    existed: ['Show 1'],
    blocked: expect.arrayContaining([
      { title: 'In file', why: '只在 Spotify 上' },
      { title: refused, why: '订阅已满（2 个）' },
    ]),
    failed: [{ title: 'In file', url: 'https://gone.example/feed' }],
    other: [{ title: 'Show 2', url: foreign, language: '法语' }],
  } satisfies ImportReport);
  expect([progress, asked.includes(closed)]).toEqual([[0, 1, 2, 3, 4, 5, 6], false]);
  expect([second, first]).toContain(admitted?.url);

  const again = await service.importOpml(service.exportOpml().xml);
  expect([again.total, again.existed.length]).toEqual([2, 2]);
});

test('an import names a feed that has two addresses once as new', async () => {
  const urls = ['https://a.example/old', 'https://a.example/new'] as const;
  web = { [urls[0]]: { ...feedPage('show'), movedTo: urls[1] }, [urls[1]]: feedPage('show') };
  const outlines = urls.map((url) => `<outline text="In file" xmlUrl="${url}"/>`).join('');
  const list = `<opml version="2.0"><body>${outlines}</body></opml>`;
  expect(await start().importOpml(list)).toMatchObject({
    added: [{ title: 'show' }],
    existed: ['show'],
  });
});

/*
 * Opens one stored item against a small set of made-up pages, and checks the reply together with
 * the addresses that were asked for. The item, the pages and the list of requests are shared
 * variables, set anew before each test; a test changes them and then calls start, whose store and
 * web read them at the time of each call. Articles, robots rules and texts run with their real
 * code, so a reply has passed through the whole path from the stored item to the tidied lines.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { StoredItem } from '../../../src/reader/records';
import { createHostGate, HostPaused, Unreachable, type Web } from '../../network';
import { textJobs } from '../textThread/textJobs';
import { createArticles } from './articles';

const SENTENCE = 'The weather was fine from the morning on, and everybody went out.';
const LONG = `${SENTENCE} `.repeat(5).trim();
const lines = (count: number) => Array(count).fill(SENTENCE).join('\n');
const PAGE = `<title>Weather - Site</title><body><nav>Home</nav><article><h1>Weather</h1>
  <p>${LONG}</p><p>${LONG}</p><img src="/lake.png" alt="A lake"><p>${LONG}</p></article></body>`;

const LINK = 'https://a.example/1';
let item: Partial<StoredItem>;
let pages: Record<string, { status?: number; type?: string; body?: string }>;
let asked: string[];
let now: number;

beforeEach(() => {
  item = {
    title: 'Weather',
    summary: 'The weather is fine.',
    body: null,
    link: LINK,
    articleText: null,
    language: 'en',
  };
  pages = { [LINK]: { body: PAGE } };
  asked = [];
  now = 0;
});

/**
 * The clock stays at 0 throughout, so a pause once set doesn't run out within a test, and sleeping
 * takes no time.
 */
function start(gate = createHostGate({ now: () => now, sleep: async () => {} })) {
  const get: Web['get'] = async (address) => {
    // Refused before it is noted, so the list of requests holds only what really went out.
    if (gate.paused(address)) throw new HostPaused();
    asked.push(address);
    const page = pages[address];
    // Most tests give no robots.txt, so asking for it ends here as well. Rules that can't be had
    // don't forbid the page.
    if (!page) throw new Unreachable('gone');
    // The pause is set while the page is being fetched. The check that follows the request then
    // answers blocked for now, before the status is looked at.
    if (page.status === 429) gate.pause(address, 1000);
    return {
      url: address,
      keptUrl: address,
      status: page.status ?? 200,
      contentType: page.type ?? 'text/html',
      bytes: Buffer.from(page.body ?? ''),
      headers: new Headers(),
    };
  };
  const { article } = createArticles({
    store: {
      // Builds the item anew at each call, so a text saved in the meantime is seen by a second
      // look at the store.
      item: (key) => (key === 'x' ? ({ key, ...item } as StoredItem) : null),
      saveArticle: (_key, articleText) => {
        item = { ...item, articleText };
      },
    },
    web: { get },
    gate,
    texts: textJobs,
    noFullTextHosts: () => ['closed.example'],
  });
  return () => article('x');
}

const full = {
  text: lines(15),
  images: [{ at: 10, src: 'https://a.example/lake.png', alt: 'A lake' }],
  full: true,
};

test("fetches the page's article once, and then answers it from the store", async () => {
  const open = start();
  // The second call joins the first, which is still loading. With the pages emptied afterwards,
  // the third can only be answered from the store.
  expect(await Promise.all([open(), open()])).toEqual([full, full]);
  pages = {};
  expect(await open()).toEqual(full);
  expect(asked).toEqual(['https://a.example/robots.txt', LINK]);
});

test('loads an article once that is opened while it waits to be loaded ahead', async () => {
  const gate = createHostGate({
    now: () => now,
    // Whoever has to wait at the gate wakes only once the other has saved the text.
    sleep: () => vi.waitFor(() => expect(item.articleText).toBeTruthy()),
  });
  // Two instances don't share their running loads, only the gate and the item. The one that waits
  // must find the saved text when its turn comes, or the link would be asked for twice.
  const [ahead, opened] = [start(gate), start(gate)];
  expect(await Promise.all([ahead(), opened()])).toEqual([full, full]);
  expect(asked.filter((address) => address === LINK)).toEqual([LINK]);
});

test('shows the whole article where its feed only says who found it', async () => {
  item = { ...item, title: 'It', summary: 'submitted by /u/anna [link] [comments]' };
  expect(await start()()).toEqual(full);
});

test("takes a feed's own text when it is long enough, with the same lines each time", async () => {
  // Without blanks this body has 290 characters, which is enough to count as a full text, so no
  // page is fetched. The short lines at its end must be gone from both replies.
  item = { ...item, body: `${LONG}\nShare\nOne\nTwo\nThree\nFour` };
  const open = start();
  const replies = [await open(), await open()];
  expect(replies).toEqual(Array(2).fill({ text: lines(5), images: [], full: true }));
  expect(asked).toEqual([]);
});

test('shows words without the soft hyphens of their site, also in articles stored with them', async () => {
  const hyphened = (text: string) => text.replaceAll('weather', 'wea\u00adther');
  pages[LINK] = { body: PAGE.replaceAll('weather', 'wea&shy;ther') };
  const open = start();
  expect(await open()).toEqual(full);
  // Puts the hyphens back into the stored text, mark at its start included, so the second reply
  // shows that tidying happens on reading too.
  item = { ...item, articleText: hyphened(item.articleText ?? '') };
  expect(await open()).toEqual(full);
});

test('takes short news for an article where there is more than the feed tells', async () => {
  item = { ...item, summary: 'Fine weather came to the … Continue reading' };
  // The password field sits in the header, where it doesn't mean a page for members. The picture
  // stands in the middle of a sentence, so its alt text is read as a word and no image is listed.
  pages[LINK] = {
    body: `<header><form><input type="password"></form></header><article><h1>Weather</h1>
      <p class="byline">By Ann Lee</p><p>Fine weather came <img src="/to.png" alt="to"> the coast.</p>
      <p>Everybody went out.</p></article>`,
  };
  const text = 'Fine weather came to the coast.\nEverybody went out.';
  expect(await start()()).toEqual({ text, images: [], full: true });
});

/**
 * 320 characters, so it is turned down for what it says and not for being short.
 */
const NOTICE =
  'We use cookies to improve your experience, and share information with partners. '.repeat(4);
const summary = { text: 'The weather is fine.', images: [], full: false };

// A page given here replaces the whole entry, so a status alone comes with an empty body. That is
// why 403 gives no reason: there is no text, no sign of membership, and only 401 counts by itself.
// In the last case the stored text lacks the mark for pictures, so a new fetch is tried; when the
// rules forbid it, the old text is shown without a reason.
test.each([
  { why: 'no link', change: { link: null }, answer: summary },
  { why: 'a missing page', page: { status: 404 }, answer: { ...summary, why: 'gone' } },
  {
    why: 'a site out of order',
    page: { status: 502 },
    answer: { ...summary, why: 'unreachable' },
  },
  { why: 'a page for members', page: { status: 403 }, answer: summary },
  {
    why: 'a site that gives no answer',
    change: { link: 'https://gone.example/1' },
    answer: { ...summary, why: 'unreachable' },
  },
  { why: 'a page without an article', page: { body: '<p>Nothing here.' }, answer: summary },
  {
    why: 'a page that asks to sign in',
    page: { body: '<p>Fine weather came, and then…<form><input type="password"></form>' },
    answer: { ...summary, why: 'members' },
  },
  { why: 'a notice about cookies', page: { body: `<p>${NOTICE}` }, answer: summary },
  {
    why: 'a notice about cookies that was stored',
    change: { articleText: `\uE000v2\n${NOTICE}` },
    page: { status: 404 },
    answer: { ...summary, why: 'gone' },
  },
  {
    why: 'a page that was asked for in vain before',
    change: { articleText: '', summary: 'Fine' },
    page: { body: '<p>Nothing here.' },
    answer: { ...summary, text: 'Fine' },
  },
  { why: 'a file', page: { type: 'application/pdf', body: PAGE }, answer: summary },
  {
    why: 'a site that wants to be left alone',
    page: { status: 429 },
    answer: { ...summary, why: 'blocked', isForNow: true },
  },
  {
    why: 'a site that keeps its articles to itself',
    change: { link: 'https://news.closed.example/1' },
    answer: { ...summary, why: 'blocked' },
  },
  {
    why: 'rules that forbid it',
    robots: 'User-agent: *\nDisallow: /',
    answer: { ...summary, why: 'blocked' },
  },
  {
    why: 'rules that forbid it, with an older text at hand',
    change: { articleText: lines(4) },
    robots: 'User-agent: Tessaline\nDisallow: /1',
    answer: { text: lines(4), images: [], full: true },
  },
])('falls back with $why', async ({ change, page, robots, answer }) => {
  item = { ...item, ...change };
  if (page) pages[LINK] = page;
  if (robots) pages['https://a.example/robots.txt'] = { body: robots };
  expect(await start()()).toEqual(answer);
});

test('says the same of all pages that waited for a site that wants to be left alone', async () => {
  pages[LINK] = { status: 429 };
  const open = start();
  const blocked = { ...summary, why: 'blocked', isForNow: true };
  expect(await Promise.all([open(), open()])).toEqual([blocked, blocked]);
});

test('asks again for rules that could not be had', async () => {
  pages[LINK] = { status: 404 };
  const open = start();
  await open();
  // The first open got no rules and went on to the missing page. Had that failure been remembered,
  // this second open would answer gone again.
  pages['https://a.example/robots.txt'] = { body: 'User-agent: *\nDisallow: /' };
  expect(await open()).toEqual({ ...summary, why: 'blocked' });
});

test('tells the language where the source names none', async () => {
  // Detection runs only for an item without a language, which is why the other replies carry none.
  item = {
    ...item,
    language: null,
    body: `${'今日は朝からいい天気で、みんな出かけました。'.repeat(12)}`,
  };
  expect((await start()()).lang).toBe('ja');
});

test.each([
  ['<table><tr><td>', 3000],
  ['<title>', 300_000],
])(
  'gives up a page of tags %s that never end at once, and shows what its feed tells',
  async (tag, count) => {
    pages[LINK] = { body: `<div>${tag.repeat(count)}<p>${LONG}</p>` };
    const started = process.threadCpuUsage();
    expect(await start()()).toMatchObject({ text: 'The weather is fine.', full: false });
    // CPU time is given in microseconds, hence the division. Unlike time on the clock, it doesn't
    // grow while other work keeps the machine busy.
    expect(process.threadCpuUsage(started).user / 1000).toBeLessThan(3000); // else 20 s and more
  },
);

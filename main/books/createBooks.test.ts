/*
 * Runs the whole book service over a temporary folder, with the network and the clock replaced.
 * `world` maps a host to its answer, `asked` records each request, and `now` moves only when a
 * test moves it. Calling `start` again gives a new service over the same folder, so whatever it
 * still knows must have come from disk. Tests that rely on this first wait with `written`, because
 * a restart could otherwise come before the files are there.
 */
import { mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { chapterSentences, readLibraryText } from './content';
import { createBooks } from './createBooks';
import { createBookCache } from './keptAnswersOnDisk';

const DAY = 86_400_000;

/**
 * These four are shared by the helpers below and set anew before each test.
 */
let userData: string;
let now: number;
/** What each source answers; a function may hang or fail. */
let world: Record<string, (url: string) => string | null | Promise<string | null>>;
let asked: string[];

beforeEach(() => {
  userData = mkdtempSync(join(tmpdir(), 'books-'));
  now = Date.UTC(2026, 0);
  asked = [];
  world = {
    'archive.org': () => archive('count_monte_cristo_0711_librivox'),
    'gutendex.com': () => catalogue(1184, 2701),
  };
  // Failing sources are part of these tests, so their warnings would only clutter the output.
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  // A cache write may still be under way when a test ends, so the removal is tried again if the
  // folder is busy.
  rmSync(userData, { recursive: true, force: true, maxRetries: 5 });
  vi.restoreAllMocks();
});

const archive = (identifier: string) =>
  JSON.stringify({
    response: { start: 0, numFound: 1, docs: [{ identifier, title: 'A recording' }] },
  });
const catalogue = (...ids: readonly number[]) =>
  JSON.stringify({
    next: null,
    results: ids.map((id) => ({ id, title: `Text ${id}`, media_type: 'Text', copyright: false })),
  });

/** The application, started anew over the same folder. */
const start = (subscribed: readonly string[] = []) =>
  createBooks({
    userData,
    async text(url) {
      const host = new URL(url).hostname;
      // Noted before the answer is known, so requests that fail or hang are counted too.
      asked.push(host);
      // A host without an entry in `world` answers null, the same as a failed request.
      return (await world[host]?.(url)) ?? null;
    },
    subscribedKey: (feed) => (subscribed.includes(feed) ? `rss:${feed}` : null),
    split: async (...text) => readLibraryText(...text),
    sentences: async (paras) => chapterSentences(paras),
    parse: () => Promise.reject(new Error('not here')),
    detect: async () => null,
    // Reads the variable at each call, so `now += …` also moves the clock of services that are
    // already running.
    now: () => now,
    graceMs: 20,
  });

const idsOf = (page: { readonly books: readonly { readonly id: string }[] } | null) =>
  page?.books.map(({ id }) => id);

/** Cache writes are not waited for. */
const written = (count: number) =>
  vi.waitFor(() =>
    expect(
      readdirSync(join(userData, 'book-cache')).filter((name) => name.endsWith('.json')),
    ).toHaveLength(count),
  );

test('shows an old shelf at once and renews it behind', async () => {
  // The catalogue also offers text 1184, but it isn't listed by itself: recording 47 is the same
  // work and stands for both.
  expect(await start().shelf('en', 1, ' Sea ')).toMatchObject({
    books: [{ id: 'lv:47' }, { id: 'gut:2701' }],
  });
  await written(2);
  expect(idsOf(await start().shelf('en', 1, 'sea'))).toHaveLength(2);
  // Still the two requests of the first start. " Sea " and "sea" are one search, and the second
  // service answered from the folder.
  expect(asked).toHaveLength(2);

  now += 2 * DAY;
  world['gutendex.com'] = () => catalogue(11);
  const books = start();
  // After two days the old page still comes first, although the catalogue would now give text 11.
  expect(idsOf(await books.shelf('en', 1, 'sea'))).toEqual(['lv:47', 'gut:2701']);
  await vi.waitFor(async () =>
    expect(idsOf(await books.shelf('en', 1, 'sea'))).toEqual(['lv:47', 'gut:11']),
  );
  // Two more requests renewed the page; the repeated calls while waiting added none.
  expect(asked).toHaveLength(4);
});

test('leaves a source alone for two minutes after it failed, and keeps no error as a shelf', async () => {
  world = { 'archive.org': () => '{"error":"[BACKEND_ERROR]"}', 'gutendex.com': () => null };
  const books = start();
  expect(await books.shelf('fr', 1)).toBeNull();
  now += 119_000;
  expect(await books.shelf('fr', 1)).toBeNull();
  // One request for each source in the first call, and none in the second, 119 seconds later.
  expect(asked).toHaveLength(2);

  // 119 and 2 seconds make 121, just past the two minutes.
  now += 2000;
  world['archive.org'] = () => archive('jane_eyre_librivox');
  // The one side that answered is shown, and said to be one.
  expect(await books.shelf('fr', 1)).toMatchObject({ books: [{ id: 'lv:133' }], partial: true });
  // A language without a shelf gives an empty page, where a failure gives null.
  expect(await books.shelf('xx', 1)).toEqual({ books: [], more: false });
});

test('does not wait for a slow side once another is there', async () => {
  // Stays open until the test resolves it, so the first answer can't have waited for the
  // catalogue.
  const slow = Promise.withResolvers<string>();
  world['gutendex.com'] = () => slow.promise;
  const books = start();
  expect(await books.shelf('en', 1)).toMatchObject({ books: [{ id: 'lv:47' }], partial: true });
  slow.resolve(catalogue(11));
  await vi.waitFor(async () =>
    expect(idsOf(await books.shelf('en', 1))).toEqual(['lv:47', 'gut:11']),
  );

  // Recordings and covers live where nothing can be reached; texts stay.
  world = {
    'archive.org': () => Promise.reject(new Error('offline')),
    'gutendex.com': () => catalogue(1184),
  };
  // A new service over the same folder: page 1 was kept by the one before, page 2 was not.
  const offline = start();
  const { books: found } = (await offline.shelf('en', 2)) ?? {};
  expect(found).toMatchObject([{ id: 'gut:1184', audio: null }]);
  // A kept page lacks its recordings only for now; behind the last texts, a failure is no end.
  expect(await offline.shelf('en', 1)).toMatchObject({ partial: true });
  expect(await offline.shelf('en', 3)).toBeNull();
  // The Japanese list comes with the program, so its shelf fills even though the archive can't be
  // reached.
  expect((await start().shelf('ja', 1))?.books.length).toBeGreaterThan(20);
});

test('describes a recording, with the subscription that it has now', async () => {
  const rss = 'https://librivox.org/rss/52';
  const sections = [{ section_number: '1', listen_url: 'http://archive.org/1.mp3' }];
  world['librivox.org'] = () =>
    JSON.stringify({
      books: [{ description: '<p>Eleven  stories</p><p>of the sea</p>', sections }],
    });
  // This first start has no subscriptions. The next one has, and must show its key although the
  // description itself comes from the folder.
  await start().audio(52);
  await written(1);
  expect(await start([rss]).audio(52)).toEqual({
    about: 'Eleven stories\nof the sea',
    chapters: [{ title: '1', audioUrl: 'https://archive.org/1.mp3', secs: null, reader: '' }],
    page: null,
    rssUrl: rss,
    subscribedKey: `rss:${rss}`,
  });
  expect(asked.filter((host) => host === 'librivox.org')).toHaveLength(1);
});

const LONG = 'Nobody was at the quay. '.repeat(20).trim();

test('fetches a text once and reads it chapter by chapter, sentence by sentence', async () => {
  const book = { gutenberg: 12 };
  // A web page in place of the text must not be taken for a book or kept. The same service asks
  // again right after it, without a pause.
  world['www.gutenberg.org'] = () => '<!DOCTYPE html><title>Are you human?</title>';
  const books = start();
  expect(await books.outline(book, 'The Quay')).toBeNull();
  world['www.gutenberg.org'] = () => `Chapter 1\n\n${LONG}\n\nChapter 2\n\n“Who?” ${LONG}`;
  // The opening “Who?” with its quotes and the space after it adds 7 characters: 479 for the first
  // chapter, 486 for the second.
  expect(await books.outline(book, 'The Quay')).toEqual([
    { title: 'Chapter 1', chars: LONG.length },
    { title: 'Chapter 2', chars: LONG.length + 7 },
  ]);
  await written(1);
  const later = start();
  // Chapters count from 0, so 1 is the second and 2, below, lies past the end.
  expect((await later.chapter(book, '', 1))?.slice(0, 2)).toEqual([
    '“Who?”',
    'Nobody was at the quay.',
  ]);
  expect(await later.chapter(book, '', 2)).toBeNull();
  // One request got the web page and one the text. The later service needed none.
  expect(asked).toHaveLength(2);
});

test('finds a Japanese text behind its card', async () => {
  // The same host serves both steps: the card first, then the file that its link names.
  world['www.aozora.gr.jp'] = (url) =>
    url.includes('/files/')
      ? '<div class="main_text">港は静かだ。<br />誰もいない。</div>'
      : '<a href="./files/1_2.html">';
  const book = { aozora: 'https://www.aozora.gr.jp/cards/000001/card1.html' };
  expect(await start().chapter(book, '港', 0)).toEqual(['港は静かだ。', '誰もいない。']);
});

test('keeps the latest answers only', async () => {
  const dir = join(userData, 'book-cache');
  // Each write has a cache object of its own, so the limit of two must hold for the folder and not
  // just for one object's memory. The writes are awaited in turn, which makes "a" the oldest and
  // the one to go.
  for (const key of ['a', 'b', 'c']) await createBookCache(dir, { mostFiles: 2 }).write(key, key);
  const cache = createBookCache(dir);
  expect(await cache.read('a')).toBeNull();
  expect(await cache.read('c')).toMatchObject({ value: 'c' });
});

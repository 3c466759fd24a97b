/*
 * Measures three costs of the reader: parsing a feed compared with the bare libraries, saving an
 * unchanged feed in a full store compared with a small one, and the longest standstill of the
 * calling thread while a worker searches. The feeds are generated in memory, and the two store
 * measurements each get a temporary database from withStore. The first two give ratios, which
 * depend less on the speed of the machine than times do; the last gives milliseconds.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as delay } from 'node:timers/promises';
import { Worker } from 'node:worker_threads';
import { parseFeed as parseDocument } from 'feedsmith';
import { parseHTML } from 'linkedom';
import { parseFeed } from '../../main/reader/feeds';
import { openReaderStore, type ReaderStore } from '../../main/readerStore';
import type { Feed } from '../../src/reader/records';
import { bestOf, type Measurement, median } from '../measurement';

const SENTENCE = '今日は朝からとてもいい天気でしたので、みんなで公園へ行きました。';
const HOUR_MS = 3_600_000;

function timeOf(run: () => unknown): number {
  const start = performance.now();
  run();
  return performance.now() - start;
}

/** Episodes with show notes of ordinary length. */
const NOTES = Array.from(
  { length: 200 },
  (_, at) =>
    `<p>第${at}話。${SENTENCE.repeat(4)}</p><ul>${`<li><a href="https://a.example/${at}">天気 &amp; 公園</a></li>`.repeat(5)}</ul>`,
);
/**
 * The notes stand in CDATA, so their markup reaches the parser as text and has to be read as HTML
 * in a second step, which is what bare does with linkedom.
 */
const FEED_TEXT = `<rss version="2.0" xmlns:itunes="http://www.itunes.com/dtds/podcast-1.0.dtd"><channel>
  <title>天気の番組</title><link>https://a.example/</link><description>毎日の天気</description>
  ${NOTES.map(
    (
      notes,
      at,
    ) => `<item><guid>${at}</guid><title>第${at}話</title><link>https://a.example/${at}</link>
      <pubDate>Wed, 04 Jun 2025 08:00:00 +0900</pubDate><itunes:duration>1:00:05</itunes:duration>
      <enclosure url="https://a.example/${at}.mp3" type="audio/mpeg" length="1"/>
      <description><![CDATA[${notes}]]></description></item>`,
  ).join('')}</channel></rss>`;

/** Against what reading the document and building a page of each text costs without us. */
async function parsingFeeds(): Promise<number> {
  const bare = () => {
    parseDocument(FEED_TEXT);
    for (const notes of NOTES) parseHTML(`<html><body>${notes}</body></html>`).document.body;
  };
  // Both sides run once untimed, so that neither pays for first-time compilation within the
  // rounds.
  bare();
  parseFeed(FEED_TEXT);
  // Each round times both sides back to back and yields their ratio, so a slow moment of the
  // machine tends to touch both.
  return median(9, () => timeOf(() => parseFeed(FEED_TEXT)) / timeOf(bare));
}

const feedOf = (show: number): Feed => ({
  kind: 'podcast',
  title: `番組${show}`,
  description: SENTENCE,
  items: Array.from({ length: 200 }, (_, at) => ({
    guid: `${at}`,
    title: `番組${show}の第${at}話`,
    summary: SENTENCE.repeat(3),
    audioUrl: `https://a.example/${show}/${at}.mp3`,
    publishedAt: Date.now() - at * HOUR_MS,
    transcripts: [],
  })),
});

async function withStore<T>(run: (store: ReaderStore, file: string) => Promise<T>): Promise<T> {
  const dir = mkdtempSync(join(tmpdir(), 'reader-'));
  const file = join(dir, 'reader.sqlite');
  const store = openReaderStore(file);
  try {
    return await run(store, file);
  } finally {
    // The store is closed before its folder goes, also when the run fails, because an open
    // database keeps files there.
    store.close();
    rmSync(dir, { recursive: true, force: true });
  }
}

const keep = (store: ReaderStore, show: number, feed: Feed) =>
  store.saveFeed(`show${show}`, `https://a.example/${show}`, feed, {});

/** A refresh without news in a full library, against the same one in a nearly empty one. */
function refreshWithoutNews(): Promise<number> {
  // One feed object serves every refresh. A second feedOf(0) would carry new publishing times,
  // since they are counted back from now, and the refresh would then bring changes.
  const feed = feedOf(0);
  const refresh = async (store: ReaderStore) => {
    const start = performance.now();
    await keep(store, 0, feed);
    return performance.now() - start;
  };
  return withStore(async (store) => {
    await keep(store, 0, feed);
    // This has to be measured before the loop below fills the store: 200 items now, 100 shows of
    // 200, thus 20,000, afterwards.
    const alone = await median(15, () => refresh(store));
    for (let show = 1; show < 100; show++) await keep(store, show, feedOf(show));
    return (await median(15, () => refresh(store))) / alone;
  });
}

const LINES = 1000;
const EPISODES = 300;

/** How long the host's own thread stands still while a word is searched in 300,000 lines. */
function searchInHost(): Promise<number> {
  return withStore(async (store, file) => {
    for (let show = 0; show < 2; show++) await keep(store, show, feedOf(show));
    const cues = Array.from({ length: LINES }, (_, at) => ({
      begin: at * 3000,
      text: `${at}番目の文です。${SENTENCE.slice(at % 20)}`,
    }));
    for (let at = 0; at < EPISODES; at++) {
      // Episodes alternate between the two shows: 5 goes to show1#2. The 300 episodes use the
      // guids 0 to 149 of each show, which feedOf provides, and 1000 lines in each make 300,000.
      await store.indexLines(`show${at % 2}#${at >> 1}`, `show${at % 2}`, cues);
    }
    const worker = new URL('../../main/readerStore/thread/storeWorker.ts', import.meta.url);
    // A second store on the same file, this one with a worker, does the searching. The worker is
    // TypeScript, hence the tsx import in its arguments.
    const library = openReaderStore(file, Date.now, {
      startWorker: (workerData) =>
        new Worker(worker, { workerData, execArgv: ['--import', 'tsx'] }),
      // An unreadable database has to stop the measurement instead of yielding a short pause.
      onUnreadable: (error) => {
        throw error;
      },
    });
    // The first search is awaited outside the measurement, so that starting the worker isn't
    // counted as a pause.
    await library.search('天気でしたので');

    const longestPause = async () => {
      let longest = 0;
      let isSearching = true;
      const watch = (async () => {
        // The watcher asks for a timer of 1 ms again and again and keeps the largest gap between
        // two wake-ups. While the thread is blocked the timer can't fire, so the gap grows by the
        // length of the block; even an idle thread shows a little over 1 ms.
        for (let last = performance.now(); isSearching; ) {
          await delay(1);
          longest = Math.max(longest, performance.now() - last);
          last = performance.now();
        }
      })();
      for (const words of ['公園へ行きました', '番目の文です', '天気', 'で']) {
        await library.search(words);
        await library.searchBodyPage(words, 0);
      }
      // The watcher checks the flag only after its next wake-up, so waiting for it also takes in a
      // pause at the very end.
      isSearching = false;
      await watch;
      return longest;
    };
    // Pauses from elsewhere, such as other programs, only lengthen a round, so the best of five
    // comes closest to our own share.
    const longest = await bestOf(5, longestPause);
    library.close();
    return longest;
  });
}

export const measurements: readonly Measurement[] = [
  {
    name: 'reading a feed, against the feed library and the HTML model',
    unit: '×',
    atMost: 1.3,
    measure: parsingFeeds,
  },
  {
    name: 'a refresh without news among 20,000 items, against 200',
    unit: '×',
    // A hundred times as much is stored; finding a row among them takes a little longer.
    atMost: 2,
    measure: refreshWithoutNews,
  },
  {
    name: "the host's longest pause while 300,000 lines are searched",
    unit: 'ms',
    atMost: 20,
    measure: searchInHost,
  },
];

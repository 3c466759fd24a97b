/*
 * Runs the whole store against a real SQLite file in a temporary folder, new for each test. Tests
 * save made-up feeds, act as the learner or as another device, and look at the lists, the sync
 * rows and the search index. Time is the variable `now`, which tests move on by hand. All but the
 * last test do the heavy jobs without a thread.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { Feed, FeedItem } from '../../src/reader/records';
import { openDatabase } from '../data/sqlite';
import { openReaderStore, type ReaderStore } from '.';

const DAY = 86_400_000;
/**
 * A hundred days in, so that dates some weeks back are still positive.
 */
let now = 100 * DAY;
let dir: string;
let file: string;
let store: ReaderStore;

beforeEach(() => {
  now = 100 * DAY;
  dir = mkdtempSync(join(tmpdir(), 'reader-'));
  file = join(dir, 'reader.sqlite');
  // The clock is a function that reads the variable, so a changed `now` counts from the next call
  // on.
  store = openReaderStore(file, () => now);
});
afterEach(() => {
  // Closed first, because some systems refuse to delete a file that is still open.
  store.close();
  rmSync(dir, { recursive: true, force: true });
});

/**
 * `more` is spread last, so an explicit undefined takes a default away: without `audioUrl` the
 * item is an article. The date is the `now` of the call, not of the later save.
 */
const episode = (guid: string, more: Partial<FeedItem> = {}): FeedItem => ({
  guid,
  title: `第${guid}話`,
  summary: '今日の話',
  audioUrl: `https://a.example/${guid}.mp3`,
  publishedAt: now,
  transcripts: [],
  ...more,
});
const show = (items: readonly FeedItem[], more: Partial<Feed> = {}): Feed => ({
  kind: 'podcast',
  title: '朝の番組',
  description: '毎朝のニュース',
  items,
  ...more,
});
/**
 * Each key gets an address of its own; tests about two sources at one address call `saveFeed`
 * themselves.
 */
const save = (key: string, feed: Feed) => store.saveFeed(key, `https://${key}.example/`, feed, {});
const keys = (list: readonly { readonly key: string }[]) => list.map(({ key }) => key);

/** The ids of the search rows show which rows were written again. */
function searchRows(): string[] {
  // A second connection, since the store has no method that shows these rows.
  const db = openDatabase(file);
  const rows = db.prepare('select id, kind, key from search_rows order by id').all();
  db.close();
  return rows.map(({ id, kind, key }) => `${id} ${kind} ${key}`);
}

test('a refresh keeps what the learner did, what the feed dropped, and every unchanged search row', async () => {
  await save('a', show([episode('1', { durationSec: 100 }), episode('2')]));
  store.savePosition('a#1', 40, null);
  // Three rows by now: the source and two items. A new item therefore gets id 4, and a row written
  // again would show by another id.
  const before = searchRows();
  await save('a', show([episode('1', { durationSec: 0 }), episode('3')]));

  // The feed's duration of 0 doesn't replace 100. Three items remain though the feed dropped the
  // second, and two of them are unread because saving a position marked the first as read.
  expect(store.item('a#1')).toMatchObject({ positionSec: 40, durationSec: 100, readAt: now });
  expect(store.sources()).toMatchObject([{ key: 'a', total: 3, unread: 2 }]);
  expect(searchRows()).toEqual([...before, '4 item a#3']);

  await save('a', show([episode('1', { title: '新しい題名' })]));
  // The new title is found and the old one no longer, so a changed item does get its search row
  // replaced.
  expect(keys((await store.search('新しい題')).items)).toEqual(['a#1']);
  expect((await store.search('第1話')).items).toEqual([]);
});

test('a recording stays as long as it was heard to be, whatever its feed says', async () => {
  const feed = show([episode('1', { durationSec: 1700 })]);
  await save('a', feed);
  // The player measured 2000 seconds where the feed says 1700. The next save brings 1700 again and
  // must not win.
  store.savePosition('a#1', 1650, 2000);
  await save('a', feed);
  expect(store.item('a#1')).toMatchObject({ positionSec: 1650, durationSec: 2000 });
});

test('lists get the beginning of endless names, whose keys stay whole', async () => {
  const title = '話'.repeat(100_000);
  // With neither guid nor sound the key is made of title and date, so the whole title of 100,000
  // characters is in it. Only what is shown is cut, to 300.
  await save('a', show([episode('1', { guid: undefined, audioUrl: undefined, title })], { title }));
  const [item] = await store.allItems();
  expect([item?.title.length, item?.sourceTitle.length]).toEqual([300, 300]);
  expect(store.sources()[0]?.title.length).toBe(300);
  expect(store.item(`a#${title}@${now}`)?.title.length).toBe(300);
});

test('an article becomes an episode once its sound is there', async () => {
  await save('a', show([episode('1', { audioUrl: undefined })]));
  expect(store.item('a#1')?.kind).toBe('article');
  // Of an article, sentences are counted.
  store.savePosition('a#1', 12, 40);
  // The 40 must go when the kind changes: kept as a measured length it would outrank the 1800
  // seconds of the feed.
  await save('a', show([episode('1', { durationSec: 1800 })]));
  expect(store.item('a#1')).toMatchObject({ kind: 'episode', durationSec: 1800 });
});

test('a position from another device waits for its episode', async () => {
  const value = { positionSec: 12, durationSec: 90, readAt: 5, finishedAt: null };
  // No item has this key yet. The progress is stored all the same and applied when the feed brings
  // the episode.
  store.syncApply([{ kind: 'reader_progress', key: 'a#1', value }]);
  await save('a', show([episode('1')]));
  expect(store.item('a#1')).toMatchObject(value);
  expect(store.syncRead(null).rows.map(({ kind }) => kind)).toEqual(['source', 'reader_progress']);
});

test('tells a finished episode, and when the lists change', async () => {
  await save('a', show([episode('1')]));
  // Each step builds on the one before. Position 10 starts the episode, which changes the lists,
  // and 20 changes nothing more. At 95 of 100 it is finished. A null length can't finish it, so 96
  // takes that back, while the stored length stays 100. Going back to 0 takes it out of the begun
  // ones.
  const steps = [
    { at: 10, of: 100, finished: false, listChanged: true },
    { at: 20, of: 100, finished: false, listChanged: false },
    { at: 95, of: 100, finished: true, listChanged: true },
    { at: 96, of: null, finished: false, listChanged: true },
    { at: 0, of: null, finished: false, listChanged: true },
  ];
  for (const { at, of, finished, listChanged } of steps) {
    expect(store.savePosition('a#1', at, of)).toEqual({
      key: 'a#1',
      positionSec: at,
      durationSec: 100,
      readAt: now,
      finishedAt: finished ? now : null,
      atLine: null,
      listChanged,
    });
  }
  expect(store.savePosition('gone', 1, 2)).toBeNull();
});

test('keeps merely tried shows out of the lists until they are subscribed to', async () => {
  const tried = (key: string) =>
    store.saveBrowsed(key, 'https://b.example/', show([episode('1')]), {});
  await save('own', show([episode('1')]));
  // Trying a show that is subscribed to already must not turn it into a merely tried one.
  await tried('own');
  await tried('b');
  store.savePosition('b#1', 5, 10);

  // The tried show counts neither as a source nor in the list of all items, but what was begun of
  // it can be continued.
  expect([
    store.sourceCount(),
    keys(await store.allItems()),
    keys(await store.continuing()),
  ]).toEqual([1, ['own#1'], ['b#1']]);
  expect(keys((await store.search('朝の番組')).sources)).toEqual(['own']);
  // The limit itself is excluded: a show tried at `now` has expired only for a later moment.
  expect(store.expiredBrowsed(now)).toEqual([]);
  expect(store.expiredBrowsed(now + 1)).toEqual(['b']);
  now += DAY;
  // Subscribing sets `addedAt` anew, here a day after the show was tried.
  store.unmarkBrowsed('b');
  expect([store.subscribed('b'), store.source('b')?.addedAt]).toEqual([true, now]);
});

test('lists what is unread, newest first, and keeps what was just opened', async () => {
  await save(
    'a',
    show([
      episode('old', { publishedAt: now - 31 * DAY }),
      episode('undated', { publishedAt: undefined }),
      episode('yesterday', { publishedAt: now - DAY }),
      episode('today'),
    ]),
  );
  // Only this one is opened. The one from 31 days ago is missing below without being marked, since
  // it is too old to count as unread.
  store.markRead(['a#today'], true);
  expect(keys(await store.unreadItems([]))).toEqual(['a#yesterday', 'a#undated']);
  // An item to keep returns to its place by date, not to the end of the list.
  expect(keys(await store.unreadItems(['a#today']))).toEqual([
    'a#today',
    'a#yesterday',
    'a#undated',
  ]);
  await store.markAllRead('a');
  expect(await store.unreadItems([])).toEqual([]);
  // Marking all as read writes a time only to items that still count as unread, so the old one has
  // none.
  expect(store.item('a#old')?.readAt).toBeNull();
});

test('what came out at one moment stands in its own order, also after the feed has grown', async () => {
  // Splits the string into characters, each the guid of one chapter. All share one date, so only
  // their order in the feed can sort them.
  const chapters = (guids: string, more: Partial<FeedItem> = {}) =>
    [...guids].map((guid) => episode(guid, { publishedAt: DAY, ...more }));
  // Listed out of order, and with a 10 that would stand before 2 if the numbers were compared as
  // text.
  const season = [3, 1, 10, 2].map((number) => episode(`s${number}`, { episode: number }));
  await save('a', show([...season, ...chapters('一二三')]));
  const numbered = ['a#s1', 'a#s2', 'a#s3', 'a#s10'];
  expect(keys(await store.sourceItems('a'))).toEqual([...numbered, 'a#一', 'a#二', 'a#三']);

  // `feedPlaces` numbered the seven items 1 to 7, so 一 has 5. It keeps that, 序 before it gets 4,
  // and the new 四 goes to the end with 16.
  await save('a', show([...season, ...chapters('序一二三四')]));
  // The feed now drops most of its items. 一 and 序 still keep 5 and 4, and 新 gets 3, so the dropped
  // chapters stay in line behind them.
  await save('a', show(chapters('新序一')));
  const whole = [...numbered, ...[...'新序一二三四'].map((guid) => `a#${guid}`)];
  for (const list of [await store.sourceItems('a'), await store.allItems()]) {
    expect(keys(list)).toEqual(whole);
  }
});

test('an episode that its feed gives another id stands once, with all that was done with it', async () => {
  const heard = { positionSec: 40, durationSec: 100, readAt: now, finishedAt: null };
  await save('a', show([episode('1'), episode('2')]));
  store.savePosition('a#1', 40, 100);
  store.saveTask('a#1', { state: 'done', lines: 1 });
  await store.indexLines('a#1', 'a', [{ begin: 0, text: '今日は猫の話です' }]);

  // The id changes twice, from 1 to x to y, so what was done must be carried over more than once.
  for (const guid of ['x', 'y']) await save('a', show([{ ...episode('1'), guid }, episode('2')]));
  expect(keys(await store.allItems())).toEqual(['a#y', 'a#2']);
  expect(store.item('a#y')).toMatchObject({ ...heard, prepState: 'done' });
  expect((await store.search('猫の話')).lines).toMatchObject([{ key: 'a#y' }]);
  // The files aren't renamed: the item keeps pointing to the key under which they were first
  // stored.
  expect(store.filesKey('a#y')).toBe('a#1');
  const { rows } = store.syncRead(null);
  // The first row is the source. The progress stays under the former keys too, where devices that
  // still know the episode by them can find it.
  expect(rows.map(({ key, value }) => [key, value]).slice(1)).toEqual(
    ['a#1', 'a#x', 'a#y'].map((key) => [key, heard]),
  );

  // What knew it before goes on with it, until the next start.
  expect(store.itemMoves()).toEqual([
    { from: 'a#1', to: 'a#y' },
    { from: 'a#x', to: 'a#y' },
  ]);
  store.endItemMoves(['a#1', 'a#x']);
  // Ending the moves takes them off the list, yet the old key still leads to the episode while
  // this store is open.
  expect([store.itemMoves(), store.savePosition('a#1', 50, 100)?.key]).toEqual([[], 'a#y']);
  store.close();
  // Assigned to the shared variable, so that `afterEach` closes the new store and not the closed
  // one again.
  store = openReaderStore(file, () => now);
  expect(store.item('a#1')).toBeNull();

  // Another device was further when the feed took its first id back.
  const value = { ...heard, positionSec: 70, readAt: now + 1 };
  // Read one millisecond later than here, so this progress wins over the local position of 40 once
  // the key is `a#1` again.
  store.syncApply([{ kind: 'reader_progress', key: 'a#1', value }]);
  await save('a', show([episode('1'), episode('2')]));
  expect(store.item('a#1')?.positionSec).toBe(70);
});

test('an id that its feed gives to each new bulletin stands for an episode that nobody has heard', async () => {
  // Title, date and sound differ from day to day and only the guid stays. The date is taken at the
  // call, so a bulletin has to be made at the moment it is to come out.
  const bulletin = (day: number) =>
    show([
      episode('latest', {
        title: `${day}日のニュース`,
        publishedAt: now,
        audioUrl: `https://cdn.example/${day}.mp3`,
      }),
    ]);
  // An empty list if there is no progress for the key, so a missing row differs from one whose
  // value is null.
  const progress = () =>
    store.syncRead(null).rows.flatMap(({ key, value }) => (key === 'a#latest' ? [value] : []));
  await save('a', bulletin(1));
  store.savePosition('a#latest', 99, 100);
  store.saveTask('a#latest', { state: 'done', lines: 1 });
  store.saveArticle('a#latest', '昨日の記事');
  await store.indexLines('a#latest', 'a', [{ begin: 0, text: '昨日の話です' }]);
  // It came out while this device still had the one before.
  now += DAY;
  // Made before the clock moves on: the position saved next is later than the date of the second
  // bulletin, but still belongs to the first.
  const second = bulletin(2);
  now += 1;
  store.savePosition('a#latest', 98, 100);
  const heard = progress();
  // The second round saves the same bulletin again, which must neither move the item once more nor
  // leave more files behind.
  for (const _ of ['first', 'second time']) {
    await save('a', second);
    expect(store.item('a#latest')).toMatchObject({
      title: '2日のニュース',
      readAt: null,
      positionSec: 0,
      finishedAt: null,
      durationSec: null,
      prepState: null,
      articleText: null,
    });
    expect(await store.lines('a#latest')).toEqual([]);
    // The new bulletin needs another key for its files, since those under the old one belong to
    // the bulletin before and are listed as left.
    expect(store.filesKey('a#latest')).not.toBe('a#latest');
    expect(store.leftFiles()).toEqual(['a#latest']);
    // The clock has gone on by a day and a millisecond, so this is the date of the first bulletin,
    // under which it is now known.
    const before = `a#latest@${now - DAY - 1}`;
    expect(store.itemMoves()).toEqual([{ from: 'a#latest', to: before, isTaken: true }]);
    // A deletion would reach those who have heard the new one already.
    expect(progress()).toEqual(heard);
  }
  // Read at `now - 1`, the very moment the second bulletin came out. The sync row takes the value,
  // but the item stays unread.
  const value = { positionSec: 50, durationSec: 90, readAt: now - 1, finishedAt: null };
  store.syncApply([{ kind: 'reader_progress', key: 'a#latest', value }]);
  expect([store.item('a#latest')?.readAt, progress()]).toEqual([null, [value]]);
  store.savePosition('a#latest', 30, 120);
  expect(progress()).toMatchObject([{ positionSec: 30 }]);

  // Another device was quicker to have the next one.
  now += DAY;
  const next = bulletin(3);
  // Read after the third bulletin came out, so unlike the progress above this one belongs to it
  // and is applied when the feed brings it.
  const ahead = { positionSec: 20, durationSec: 80, readAt: now + 1, finishedAt: null };
  store.syncApply([{ kind: 'reader_progress', key: 'a#latest', value: ahead }]);
  await save('a', next);
  expect(store.item('a#latest')).toMatchObject({ title: '3日のニュース', ...ahead });
  expect(progress()).toEqual([ahead]);
});

test('of two subscriptions to one show the elder has all of both, and the other one can outlive it', async () => {
  const feed = show([episode('1'), episode('2'), episode('3')]);
  const at = (key: string, url: string) => store.saveFeed(key, url, feed, {});
  await at('old', 'https://a.example/old');
  // Makes `old` the elder by a millisecond; the same feed is stored twice under different
  // addresses until then.
  now += 1;
  await at('new', 'https://a.example/new');
  store.savePosition('old#1', 10, 100);
  store.saveTask('old#2', { state: 'failed' });
  await store.indexLines('old#1', 'old', [{ begin: 0, text: '旧い番組の話です' }]);
  store.saveTask('old#1', { state: 'done' });
  now += 1;
  // Read a millisecond after `old#1`, so position 20 counts and not 10.
  for (const guid of [1, 2]) store.savePosition(`new#${guid}`, 20, 100);
  // The first pair has its finished preparation on the elder side, the second pair on the younger
  // one, so both directions are covered.
  store.saveTask('new#1', { state: 'queued' });
  store.saveTask('new#2', { state: 'done' });
  await store.indexLines('new#2', 'new', [{ begin: 0, text: '新しい番組の話です' }]);

  const heard = async () =>
    (await store.allItems()).map((item) => `${item.key} ${item.positionSec} ${item.prepState}`);
  const lines = async () => (await store.search('番組の話')).lines.map(({ key }) => key);
  // The elder one moves to the address of the other, which makes them one show.
  await at('old', 'https://a.example/new');
  expect(await heard()).toEqual(['old#1 20 done', 'old#2 20 done', 'old#3 0 null']);
  expect(await lines()).toEqual(['old#1', 'old#2']);
  // `old#2` took over the preparation of `new#2` and with it the files, which stay under their
  // first key. The files of the two preparations that lost are listed as left.
  expect([store.filesKey('old#1'), store.filesKey('old#2')]).toEqual(['old#1', 'new#2']);
  expect(store.leftFiles().sort()).toEqual(['new#1', 'old#2']);
  expect(searchRows().filter((row) => row.includes('new'))).toEqual([]);

  // Another machine, on which both still stand, gives up the elder one.
  store.savePosition('old#3', 30, 100);
  // A null value is a deletion. It names the elder source, so the show has to go on here under the
  // key of the other.
  const done = await store.syncApply([
    { kind: 'reader_progress', key: 'old#3', value: null },
    { kind: 'source', key: 'old', value: null },
  ]);
  expect(done).toEqual({ added: ['new'], removed: [] });
  // The position of `old#3` goes over to `new#3`, although its progress was deleted under the old
  // key in the same call.
  expect(await heard()).toEqual(['new#1 20 done', 'new#2 20 done', 'new#3 30 null']);
  const rows = store.syncRead(null).rows.map(({ kind, key }) => `${kind} ${key}`);
  expect(rows.sort()).toEqual([
    ...['reader_progress new#1', 'reader_progress new#2', 'reader_progress new#3'],
    'source new',
  ]);
  // Nothing may remain of either key, neither in the sync rows nor in the search index.
  await store.removeSource('new');
  expect([store.syncRead(null).rows, searchRows()]).toEqual([[], []]);
});

test('shows whose host closed, and leads all of them to one feed, stay apart', async () => {
  const closed = episode('closed');
  // Two shows with nothing in common, so that the one shared item below is all that could make
  // them look alike.
  for (const key of ['a', 'b']) await save(key, show([1, 2].map((at) => episode(`${key}${at}`))));
  // In the second round both have the shared item stored already, which is when they could be
  // mistaken for one show.
  for (const _ of [1, 2]) {
    for (const key of ['a', 'b'])
      await store.saveFeed(key, 'https://c.example/', show([closed]), {});
  }
  expect(
    store
      .sources()
      .map(({ key, total }) => `${key} ${total}`)
      .sort(),
  ).toEqual(['a 3', 'b 3']);
});

test('what is dated ahead goes by the time of the first look, for good', async () => {
  const first = now;
  const fair = episode('fair', { guid: undefined, publishedAt: now + 2 * DAY });
  const key = `a#${fair.audioUrl}@${now + 2 * DAY}`;
  // The clock passes the announced date on the way. Even then the item keeps the time of the first
  // look, while its key holds the date the feed gave.
  for (const _ of [1, 2, 3, 4]) {
    await save('a', show([fair, episode('news')]));
    expect(store.item(key)?.publishedAt).toBe(first);
    now += DAY;
  }
  expect(keys(await store.allItems())).toEqual(['a#news', key]);
  // The feed now adds a guid, which changes the key; the time of the first look goes along.
  await save('a', show([{ ...fair, guid: 'fair' }]));
  expect(store.item('a#fair')?.publishedAt).toBe(first);
});

test('picks new episodes to prepare', async () => {
  await save('opened', show([episode('1'), episode('2'), episode('3', { audioUrl: undefined })]));
  // The old episode is never picked below, not even when its source is switched on.
  await save('other', show([episode('1'), episode('old', { publishedAt: now - 4 * DAY })]));
  store.markRead(['opened#1'], true);
  // The first is read and the third has no sound. The other source was never opened, so it gives
  // nothing unless asked for.
  expect(store.autoPrepKeys(5)).toEqual(['opened#2']);
  expect(store.autoPrepKeys(5, { recent: false })).toEqual([]);
  // `off` wins over `on` for a source that is in both.
  expect(store.autoPrepKeys(5, { on: ['other', 'opened'], off: ['opened'] })).toEqual(['other#1']);
  store.saveTask('opened#2', { state: 'failed', errorCode: 'interrupted', origin: 'auto' });
  // An automatic task that was interrupted is tried again, but after the episodes that have no
  // task yet.
  expect(store.autoPrepKeys(5, { on: ['other', 'opened'] })).toEqual(['other#1', 'opened#2']);
  // Stores an error as the last answer, which excludes the source from automatic work.
  store.markFetched('opened', 'a web page');
  expect(store.autoPrepKeys(5, { on: ['other', 'opened'] })).toEqual(['other#1']);
  // The origin defaults to 'user', so this task isn't picked automatically. It waits for power
  // instead.
  store.saveTask('other#1', { state: 'failed', errorCode: 'on-battery' });
  expect(store.autoPrepKeys(5, { on: ['other'] })).toEqual([]);
  expect(store.waitingPower()).toEqual(['other#1']);
  store.markFetched('other', 'a web page');
  expect(store.waitingPower()).toEqual([]);
  // Past the download the error of the source no longer matters, so the task is waiting again.
  store.saveTask('other#1', { step: 'transcribe' });
  expect(store.waitingPower()).toEqual(['other#1']);
});

test('a report about an episode that is gone is forgotten', async () => {
  await save('a', show([episode('1')]));
  store.saveTask('a#1', { progress: 40 });
  await store.removeSource('a');
  // The task is created by a select from `items`, which finds no row, so the late report leaves
  // nothing behind.
  store.saveTask('a#1', { progress: 50 });
  expect(store.task('a#1')).toBeNull();
  expect(searchRows()).toEqual([]);
});

// Besides short words the cases cover letter case outside ASCII, the percent sign, which is a
// wildcard in LIKE, and quotes, which have a meaning in full-text queries.
test.each([
  { words: '天気', text: '今日はいい天気ですね' },
  { words: '学', text: '大学へ行きます' },
  { words: 'да', text: 'Да, конечно' },
  { words: 'it', text: 'IT WAS 100%' },
  { words: '0%', text: 'IT WAS 100%' },
  { words: '说"好"', text: '他说"好"了' },
])('finds "$words" in a transcript', async ({ words, text }) => {
  await save('a', show([episode('1')]));
  // The first line must not be found. It contains '100 x', which '0%' would match if the percent
  // sign were taken as a wildcard.
  await store.indexLines('a#1', 'a', [
    { begin: 500, text: 'другое 別の文 100 x' },
    { begin: 31_000, ref: 1000, text }, // behind an advertisement of this copy
  ]);
  // The time is that of `ref`, 1000, and not the 31,000 at which the line begins in this copy.
  const line = { key: 'a#1', ms: 1000, text, title: '第1話', sourceTitle: '朝の番組' };
  const found = await store.search(words);
  const page = await store.searchBodyPage(words, 0);
  expect([found.lines, page]).toMatchObject([[line], { lines: [line], done: true }]);
});

test('a transcript that is made again replaces the old one, also lines that came twice', async () => {
  await save('a', show([episode('1')]));
  const twice = [0, 0, 1000].map((begin) => ({ begin, text: 'はい。' }));
  // The second round repeats the first and the third has one line fewer. Exact equality shows both
  // that no old line stays and that equal lines aren't merged.
  for (const cues of [twice, twice, twice.slice(1)]) {
    await store.indexLines('a#1', 'a', cues);
    expect(await store.lines('a#1')).toEqual(cues.map(({ begin: ms, text }) => ({ ms, text })));
  }
});

test('quotes a sentence from the middle, as long as one is in its script', async () => {
  await save('a', show([episode('1'), episode('2'), episode('3')]));
  const say = (key: string, texts: readonly string[]) =>
    store.indexLines(
      key,
      'a',
      texts.map((text, index) => ({ begin: index * 1000, text })),
    );
  await say('a#1', [
    'おはようございます。',
    'はい。',
    '行けたら行く言うて、来えへんやん。',
    'それではまた来週。',
  ]);
  await say('a#2', ['Good morning.', 'The gulls had taken every single chip by noon.', 'Bye.']);
  await say('a#3', ['はい。', 'Yes.']);
  // The third episode has only very short lines, so it gets no entry at all, not even an empty
  // one.
  expect(await store.quotes(['a#1', 'a#2', 'a#3'])).toEqual({
    'a#1': '行けたら行く言うて、来えへんやん。',
    'a#2': 'The gulls had taken every single chip by noon.',
  });
});

test('a thread of its own keeps feeds, and completes the index of a run that was killed', async () => {
  await save('a', show([episode('1')]));
  const db = openDatabase(file);
  // Leaves the index as an interrupted run might: the rows of the saved feed are missing, and one
  // row names an item that doesn't exist.
  db.exec(
    "delete from search_fts; delete from search_rows; insert into search_rows values (9, 'x', 'item', 'gone', 0)",
  );
  db.close();

  const worker = new URL('./thread/storeWorker.ts', import.meta.url);
  const withThread = openReaderStore(file, Date.now, {
    // The worker is a TypeScript file, and `tsx` lets the thread load it.
    startWorker: (workerData) => new Worker(worker, { workerData, execArgv: ['--import', 'tsx'] }),
    onUnreadable: () => {},
  });
  await withThread.saveFeed('b', 'https://b.example/', show([episode('1')]), { etag: 'x' });
  // Finding `a#1` shows that the lost rows were written again, as this feed wasn't saved a second
  // time.
  expect(keys((await withThread.search('今日の話')).items).sort()).toEqual(['a#1', 'b#1']);
  // Two sources and two items, so the stray row is gone as well.
  expect(searchRows()).toHaveLength(4);
  // Read through the first store, whose own connection sees what the thread has written.
  expect(store.source('b')?.etag).toBe('x');
  // `afterEach` knows only the shared store, so this one and its thread have to be ended here.
  withThread.close();
});

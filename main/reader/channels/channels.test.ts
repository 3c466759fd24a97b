/*
 * Tests the reader's channels from the call of a page to the effect. The store and the switches
 * are real and live in a temporary directory, while the operations behind them only write a line
 * into `told`. Comparing that list shows what was called, with which arguments and in what order.
 * Each test starts with a new directory, store and list.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setImmediate } from 'node:timers/promises';
import type { WebContents } from 'electron';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Feed } from '../../../src/reader/records';
import { createTestIpc } from '../../bridge/testIpc';
import { addTrusted } from '../../guards/ipcGuard';
import { openReaderStore, type ReaderStore } from '../../readerStore';
import { openSubscriptionSwitches } from '../subscriptions/subscriptionSwitchStore';
import { answerReader, type ReaderChannelDeps } from './answerReader';

const page = { once: () => {} };
/**
 * Calls pass as a trusted page's because this holds the very object that `addTrusted` gets below.
 */
const sender = { sender: page, senderFrame: { url: 'app://ui/ui/index.html' } };
addTrusted(page as unknown as WebContents);

let dir: string;
let store: ReaderStore;
let told: string[];
let call: (name: string, ...args: unknown[]) => Promise<unknown>;
let host: ReturnType<typeof createTestIpc>;

/** Notes each call of an operation that stands elsewhere. */
const note =
  (name: string, answer?: unknown) =>
  async (...args: unknown[]) => {
    // An undefined argument leaves an empty place in the line: a refresh without a key is noted as
    // "refresh " with the blank at its end.
    told.push([name, ...args.map((arg) => JSON.stringify(arg))].join(' '));
    return answer;
  };

beforeEach(() => {
  dir = mkdtempSync(join(tmpdir(), 'channels-'));
  told = [];
  // The store's clock stands still, so results don't depend on when the test runs.
  store = openReaderStore(join(dir, 'reader.sqlite'), () => 1_000_000);
  host = createTestIpc();
  const service = {
    preview: note('preview'),
    topShows: note('topShows'),
    // Waits for a turn of the event loop after its note, so that two refreshes started together
    // really overlap.
    refresh: async (key?: string) => {
      await note('refresh')(key);
      await setImmediate();
    },
    importOpml: note('import', { total: 1 }),
  };
  // The cast permits leaving out members that these tests never reach.
  answerReader(host.ipc, {
    store,
    service,
    articles: {},
    covers: { colors: async (addresses: readonly string[]) => ({ asked: addresses.length }) },
    switches: openSubscriptionSwitches(join(dir, 'source-prefs.json')),
    preparation: { heard: () => {}, trim: note('trim') },
    grants: { allowed: (path: string) => path.includes('granted') },
    window: () => null,
    removeSource: note('remove'),
    afterRefresh: note('after'),
    changed: () => told.push('changed'),
    positionChanged: () => told.push('position'),
    syncSoon: () => told.push('sync'),
  } as unknown as ReaderChannelDeps);
  call = (name, ...args) => host.call(`reader:${name}`, sender, ...args);
});
afterEach(() => {
  // The database has to be closed before its directory goes: Windows doesn't delete open files.
  store.close();
  rmSync(dir, { recursive: true, force: true });
});

test('keeps settings and known phrases, and asks for a sync after each write', async () => {
  expect(await call('setting', 'desktop')).toBeNull();
  await call('saveSetting', 'desktop', { appearance: { size: 2 }, viewLayout: 'grid' });
  await call('saveSetting', 'desktop', { viewLayout: 'list' });
  // The second write replaced `viewLayout` and kept `appearance`, so members are merged one by
  // one.
  expect(await call('setting', 'desktop')).toEqual({ appearance: { size: 2 }, viewLayout: 'list' });
  await call('setKnown', 'rule:ちゃう', true);
  await call('setKnown', 'rule:てる', true);
  await call('setKnown', 'rule:ちゃう', false);
  expect(await call('known')).toEqual(['rule:てる']);
  // Two saved settings and three changes of phrases make five; the reads in between add nothing.
  expect(told).toEqual(Array(5).fill('sync'));
});

// Values just past a limit stand here: the page 100,000,000, of which the next test takes the
// predecessor, and a genre of seven digits where six are allowed.
test.each([
  ['saveSetting', 'desktop', null],
  ['setKnown', 'a', 1],
  ['markRead', 'a', true],
  ['savePosition', 'a', Number.NaN, null],
  ['searchBodyPage', 'a', 100_000_000],
  ['topShows', 'JP'],
  ['topShows', 'jp', '1234567'],
  ['preview', 'a', { now: true }],
  ['setPolicy', { sourcesLimit: 0 }],
  ['copyImage', 'data:image/gif;base64,'],
])('refuses %s with %j', async (name, ...args) => {
  await expect(call(name, ...args)).rejects.toThrow('reader: 请求格式不对');
  const foreign = { sender: {}, senderFrame: { url: 'https://a.example/' } };
  // This call has no arguments either, yet the error is about the sender: that is checked first.
  await expect(host.call(`reader:${name}`, foreign)).rejects.toThrow('reader: 来源不受信任');
  expect(told).toEqual([]);
});

test('takes what may be left out', async () => {
  await call('preview', 'a');
  await call('preview', 'a', { background: true });
  await call('topShows', undefined, '26');
  await call('searchBodyPage', 'a', 99_999_999);
  // The two blanks after `topShows` stand around the country that was left out.
  expect(told).toEqual(['preview "a"', 'preview "a" {"background":true}', 'topShows  "26"']);
  // An entry that is no text is dropped without refusing the list, and the 99 others are cut to
  // 60.
  expect(await call('colors', [...Array(99).fill('a'), 1])).toEqual({ asked: 60 });
});

const show: Feed = {
  kind: 'podcast',
  title: 'Show',
  description: '',
  items: [
    { guid: '1', title: 'One', summary: '', audioUrl: 'https://a.example/1', transcripts: [] },
  ],
};

test('a saved position changes one row as long as the lists stay the same', async () => {
  await store.saveFeed('a', 'https://a.example/', show, {});
  // Only `setTimeout` is faked: a minute passes at once, while promises and the store go on as
  // usual.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  // An item's key is its source's key, "#" and its guid.
  await call('savePosition', 'a#1', 10, 100);
  await call('savePosition', 'a#1', 15, 100);
  // Where the learner stopped is sent, too.
  vi.advanceTimersByTime(60_000);
  await call('savePosition', 'a#1', 96, 100);
  await call('savePosition', 'gone', 1, null);
  vi.useRealTimers();
  // Going from 10 to 15 changes just the row. At 96 of 100 the lists change again and kept content
  // is trimmed. The unknown item leaves no trace.
  expect(told).toEqual(['changed', 'sync', 'position', 'sync', 'changed', 'trim']);
});

test('keeps the switches of a source, and drops them with it', async () => {
  await store.saveFeed('a', 'https://a.example/', show, {});
  await call('saveSourcePref', 'a', { prep: true });
  await call('saveSourcePref', 'a', { keep1: true });
  // Both saves together cause one change and one trim, and no sync.
  expect(told).toEqual(['changed', 'trim']);
  expect(await call('sourcePref', 'a')).toEqual({ prep: true, keep1: true });
  expect(await call('sources')).toMatchObject([{ key: 'a', keep1: true }]);
  // Opening the file anew proves that the switch was written and isn't only in memory.
  expect(openSubscriptionSwitches(join(dir, 'source-prefs.json')).keysWith('prep')).toEqual(['a']);
  await call('unsubscribe', 'a');
  expect(await call('sourcePref', 'a')).toEqual({});
});

test('takes over subscriptions from other devices', async () => {
  await store.saveFeed('old', 'https://old.example/', show, {});
  const value = { kind: 'podcast', url: 'https://new.example/', title: 'New', addedAt: 1 };
  await call('syncApply', [
    { kind: 'source', key: 'old', value: null },
    { kind: 'source', key: 'new', value },
  ]);
  // Null as a value means that the source was removed elsewhere. The lists are told once, after
  // the whole batch.
  expect(told).toEqual(['remove "old" {"exceptOpen":true}', 'refresh "new"', 'changed']);
});

test('prepares new content once for sources that are refreshed together', async () => {
  await Promise.all([call('refresh', 'a'), call('refresh', 'b')]);
  await call('refresh');
  // The overlapping refreshes share one "after"; the later one gets its own.
  expect(told).toEqual(['refresh "a"', 'refresh "b"', 'after', 'refresh ', 'after']);
});

test('imports a dropped list only where it was granted', async () => {
  const fileOf = (name: string) => {
    writeFileSync(join(dir, name), '<opml/>');
    return join(dir, name);
  };
  // Each file fails one condition: the first has the wrong extension, the second no grant.
  for (const name of ['granted.txt', 'secret.opml']) {
    await expect(call('importOpmlFile', fileOf(name))).rejects.toThrow('这个文件没有授权');
  }
  // The extension counts in capitals, too.
  expect(await call('importOpmlFile', fileOf('granted.OPML'))).toEqual({ total: 1 });
  // The refused files were never handed to the import, nor did they cause a sync.
  expect(told).toEqual(['import "<opml/>"', 'sync']);
});

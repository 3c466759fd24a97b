/*
 * Runs the dictation statistics against an in-memory IndexedDB and a local test server, from the
 * report that comes in to the rows the server has received. The clock and the open account are
 * plain variables that the service reads through functions, so a test can move time or switch
 * accounts in the middle of a run. Databases are deleted after each test, because rows left behind
 * would change the counts of the next.
 */
import 'fake-indexeddb/auto';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createServices, type Services } from '../../../fixtures/services';
import { installMemoryStorage } from '../../../src/browser/memoryStorage';
import { deleteDatabase, listDatabases } from '../../../src/storage/pageDatabase';
import { createDictationStats } from './dictationStats';

const counts = { errors: 0, peeks: 0, replays: 0, backspaces: 0 };
const session = {
  ...counts,
  id: 'session-1',
  startedAt: 1,
  endedAt: null as number | null,
  platform: 'local',
  appVersion: '1.0.0',
  uiLang: 'en',
  speed: 1,
  sentences: 1,
  passed: 1,
  gaveUp: 0,
  loopToggles: 0,
};
const sentence = {
  ...counts,
  id: 'sentence-1',
  sessionId: 'session-1',
  cue: 3,
  units: 4,
  groups: 2,
  kanji: 1,
  result: 'passed',
  elapsedMs: 10,
  looped: false,
  giveUpAt: null,
  startedAt: 1,
};
/**
 * Only an error has typed text. A peek and an error at the same place therefore end up in
 * different rows, as the typed text is part of a row's key.
 */
const point = (word: string, action = 'error') => ({
  word,
  reading: 'よみ',
  target: 'よ',
  typed: action === 'error' ? 'や' : '',
  index: 0,
  count: 2,
  kind: 'kanji',
  typedKind: 'kana',
  action,
  pos: null,
  lemma: null,
  prev: null,
  next: null,
});
const report = (...points: object[]) => ({ session, sentence, points });

let services: Services;
let now: number;
let scope: string | null;
beforeEach(async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'info').mockReturnValue();
  installMemoryStorage();
  services = await createServices();
  // Months count from 0, so this is noon UTC on 1 March, 20:00 at UTC+8. Five hours more make it
  // 01:00 on 2 March there.
  now = Date.UTC(2026, 2, 1, 12);
  scope = 'anna';
});
afterEach(async () => {
  vi.restoreAllMocks();
  for (const name of await listDatabases()) await deleteDatabase(name);
  await services.close();
});

/**
 * Each call makes a service with a store of its own, as after a restart of the page.
 */
const start = () =>
  createDictationStats({
    installId: async () => 'installation',
    token: async () => null,
    scope: async () => scope,
    appVersion: '1.0.0',
    lang: () => 'en',
    apiUrl: services.url,
    fetch,
    now: () => now,
  });
const sends = () => services.requests.length;

test('one place of a word counts by day, and the weakest words come first', async () => {
  const stats = start();
  // A report without its sentence is refused as a whole. Its point must not be counted, which the
  // 2 errors for the first day below confirm.
  await expect(stats.ingest({ ...report(point('猫')), sentence: null })).rejects.toThrow(
    '请求格式不对',
  );
  await stats.ingest(report(point('猫'), point('猫'), point('犬')));
  now += 5 * 3_600_000; // the next day at UTC+8
  await stats.ingest(report(point('猫'), point('犬', 'peek'), point('犬', 'giveUp')));
  await stats.ingest(report(point('犬')));
  // Peeks and give-ups count as well: one error on the first day, then a peek, a give-up and an
  // error make 4, against 3 for the other word.
  expect((await stats.trickyWords(1)).map(({ word, count }) => [word, count])).toEqual([['犬', 4]]);
  await stats.flush(true);
  expect(
    services.insights.points.map(({ day, word, errors, peeks }) => [day, word, errors, peeks]),
  ).toEqual([
    ['2026-03-01', '犬', 1, 0],
    ['2026-03-01', '猫', 2, 0],
    ['2026-03-02', '犬', 0, 1],
    ['2026-03-02', '犬', 1, 0],
    ['2026-03-02', '猫', 1, 0],
  ]);
});

test('sends at once what is much, the rest later, and all of it when asked', async () => {
  const stats = start();
  // Words that all differ, so each point becomes a row. The same call on the same day meets the
  // same rows again.
  const words = (count: number) => Array.from({ length: count }, (_, at) => point(`語${at}`));
  await stats.ingest(report(point('猫')));
  // Goes out although it is one point, since nothing was uploaded before and no pause applies.
  await stats.flush();
  now += 200_000;
  // 19 rows are one short of enough, and 200,000 ms are less than the pause of 300,000, so the
  // server still has 1 point.
  await stats.ingest(report(...words(19)));
  await stats.flush();
  expect(services.insights.points).toHaveLength(1);
  // 19 of these words are already waiting and only the last is a new row. That makes 20 unsent
  // rows, enough at once, and 21 on the server.
  await stats.ingest(report(...words(20)));
  await stats.flush();
  expect(services.insights.points).toHaveLength(21);

  // New days make new rows of the same words: 300, 300 and 100. At 300 points a batch they need
  // three requests, and 21 + 700 is 721. The session hasn't ended, so none is sent.
  for (const day of [1, 2, 3]) {
    now += 86_400_000;
    await stats.ingest({ ...report(...words(day === 3 ? 100 : 300)), session });
  }
  const before = sends();
  await stats.flush(true);
  expect([sends() - before, services.insights.points.length]).toEqual([3, 721]);
  expect(services.insights.sessions).toEqual([]);
});

/**
 * A status of 200 alone must not pass for success, or the rows would be marked as sent and lost to
 * the server.
 */
const page = { status: 200, body: '<!doctype html>', headers: { 'content-type': 'text/html' } };
test.each([
  ['no answer', { cut: 'before' }],
  ['a refusal', { answer: { status: 429 } }],
  ['the page of another network', { answer: page }],
] as const)('after %s it waits, and sends the same again', async (_, fault) => {
  const stats = start();
  services.faults.add({ on: '/insights/', ...fault });
  // An ended session is included so that all three kinds of rows have something to send again.
  await stats.ingest({ ...report(point('猫')), session: { ...session, endedAt: 9 } });
  await stats.flush(true);
  // One millisecond before the pause is over nothing may go out; exactly at 300,000 it may.
  now += 299_999;
  await stats.flush();
  expect(sends()).toBe(1);
  now += 1;
  await stats.flush();
  const { points, sentences, sessions } = services.insights;
  expect([points, sentences, sessions].map(({ length }) => length)).toEqual([1, 1, 1]);
});

test('each account has its own data, which goes along when the account gets its name', async () => {
  /** A start with that account's data. */
  async function startAs(id: string) {
    scope = id;
    await browser.storage.local.set({ scopeOwner: id });
    return start();
  }
  const unclaimed = await startAs('_legacy');
  await unclaimed.ingest(report(point('猫')));
  // Only the owner's name changes. The rows stay where they are, and the same service goes on
  // reading them.
  await unclaimed.handOver('_legacy', 'anna');
  scope = 'anna';
  expect(await unclaimed.trickyWords(9)).toHaveLength(1);
  scope = null;
  expect(await unclaimed.trickyWords(9)).toEqual([]);
  // Also where the name still leads to somebody else's data.
  scope = 'ben';
  expect(await unclaimed.trickyWords(9)).toEqual([]);
  // Force skips the waiting times, not the check of the owner, so nothing is sent for an account
  // that doesn't own the rows.
  await unclaimed.flush(true);
  expect(sends()).toBe(0);

  await browser.storage.local.set({ scopeIdbOwner: 'anna' });
  const ben = await startAs('ben');
  await ben.ingest(report(point('犬'), point('鳥')));
  // Two words here and one for the other account below: neither sees the other's rows.
  expect(await ben.trickyWords(9)).toHaveLength(2);
  expect(await (await startAs('anna')).trickyWords(9)).toHaveLength(1);
});

/*
 * Runs the notes client against a local server, with storage in memory and a clock that the tests
 * move by hand. Each call of `start` builds a new client over the same storage, so a second client
 * knows only what the cache holds and shares no pause or running request with the first. The
 * variables for token, owner and time are read at each use, so a test can change the account or
 * the time in mid-run.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { addSignedIn, createServices, type Services } from '../../../fixtures/services';
import { installMemoryStorage } from '../../../src/browser/memoryStorage';
import type { TokenSource } from '../askWithToken';
import { openExplainCache } from './explainCache';
import { createExplainNotes } from './explainNotes';

let services: Services;
let token: string;
let owner: string | null;
let now: number;
beforeEach(async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  installMemoryStorage();
  services = await createServices({ seed: '1' });
  token = await addSignedIn(services);
  owner = 'anna';
  now = 1e12;
});
afterEach(async () => {
  vi.restoreAllMocks();
  await services.close();
});

const start = (send = fetch, getToken: TokenSource = async () => token) =>
  createExplainNotes({
    apiUrl: services.url,
    fetch: send,
    owner: async () => owner,
    token: getToken,
    cache: openExplainCache(),
    now: () => now,
  });
const asked = (method: string) =>
  services.requests.filter((one) => one.method === method && one.path.startsWith('/explain'))
    .length;
const idsOf = (count: number) => Array.from({ length: count }, (_, at) => `rule-${at}`);

test('notes are fetched once, in two halves, and anew when the server has written others', async () => {
  const notes = start();
  // Both calls want the same 300 ids at once. At 150 ids a request that makes two POSTs, and the
  // second call joins them instead of sending its own.
  const answers = await Promise.all([notes.need(idsOf(300)), notes.need(idsOf(300))]);
  for (const { state, notes } of answers) {
    expect([state, Object.keys(notes).length]).toEqual(['ok', 300]);
  }
  expect(asked('POST')).toBe(2);

  const en = { mean: 'new in English' };
  services.explanations.set('rule-7', { v: '2', hans: { mean: 'new' }, en });
  expect((await start().need(['rule-7'])).notes).not.toEqual({ 'rule-7': { mean: 'new' } });
  // One millisecond more than the day for which a comparison counts. The version table is read
  // again, rule-7 turns stale and is fetched alone, and rule-8 still comes from the cache.
  now += 86_400_001;
  expect((await start().need(['rule-7', 'rule-8'])).notes['rule-7']).toEqual({ mean: 'new' });
  expect((await start().need(['rule-7'])).english).toEqual({ 'rule-7': en });
  // The third POST is the one for rule-7. The first GET came at the very start, because an empty
  // cache counts as compared at time 0.
  expect([asked('POST'), asked('GET')]).toEqual([3, 2]);
});

test.each([
  { fault: { answer: { status: 500 } }, state: 'offline', pauseMs: 300_000 },
  { fault: { answer: { status: 200, body: '<h1>' } }, state: 'offline', pauseMs: 300_000 },
  { fault: { cut: 'before' }, state: 'offline', pauseMs: 300_000 },
  { fault: { answer: { status: 403 } }, state: 'offline', pauseMs: 300_000 },
  { fault: { answer: { status: 503, body: { error: 'off' } } }, state: 'off', pauseMs: 1_800_000 },
  { fault: { answer: { status: 403, body: { error: 'blocked' } } }, state: 'blocked', pauseMs: 0 },
  { fault: { answer: { status: 429 } }, state: 'rate', pauseMs: 0 },
] as const)(
  'says $state after $fault, and asks again after $pauseMs ms',
  async ({ fault, state, pauseMs }) => {
    const notes = start();
    // Puts one note into the cache before the fault, so that the reply below has something to show
    // beside the failure.
    await notes.need(['known']);
    services.faults.add({ on: '/explain/v1', ...fault });
    const known = { mean: 'A note on known from the local server' };
    expect(await notes.need(['known', 'new'])).toEqual({ state, notes: { known } });
    if (pauseMs > 0) {
      // One millisecond before its end the pause still holds: the state is repeated and the count
      // stays at two POSTs, the one for `known` and the one that failed.
      now += pauseMs - 1;
      expect((await notes.need(['new'])).state).toBe(state);
      expect(asked('POST')).toBe(2);
    }
    now += 1;
    expect((await notes.need(['new'])).state).toBe('ok');
  },
);

test.each([
  { renewed: 'good', state: 'ok' },
  { renewed: 'refused too', state: 'offline' },
])(
  'a token that was refused is renewed: $state when the next one is $renewed',
  async ({ renewed, state }) => {
    const good = token;
    token = 'old';
    // The source learns which token was refused and can hand out the good one only then. Otherwise
    // it gives the old one again, and a 401 for an unchanged owner ends as `offline`.
    const notes = start(fetch, async (refused) => {
      if (refused === 'old' && renewed === 'good') token = good;
      return token;
    });
    expect((await notes.need(['a'])).state).toBe(state);
  },
);

test('nobody sees the notes of an account that was left', async () => {
  const notes = start(async (...request) => {
    const response = await fetch(...request);
    // The account changes after the server has answered but before the notes are taken in, so they
    // may be neither shown nor stored under the first owner.
    if (request[1]?.method === 'POST') owner = 'ben';
    return response;
  });
  expect(await notes.need(['a'])).toEqual({ notes: {}, state: 'signed-out' });
  expect((await openExplainCache().read('anna')).notes).toEqual({});
});

test.each([
  { mean: 5 },
  { mean: 'sound', ex: ['a list'] },
  { subtext: 'no record' },
  { variants: { casual: { feel: {} } } },
  { writtenMap: { じゃ: 1 } },
])('a damaged note, %o, is never shown, and asked for until it is sound', async (hans) => {
  // The same damage sits in the cache and in the server's answer, since both are read through the
  // same check.
  await openExplainCache().put('anna', { a: { v: '1', hans: hans as object } });
  services.explanations.set('a', { v: '1', hans });
  expect(await start().need(['a'])).toEqual({ notes: {}, state: 'ok' });
  const sound = { mean: 'again', ex: null, subtext: { gist: 'sound' } };
  services.explanations.set('a', { v: '1', hans: sound });
  expect((await start().need(['a'])).notes).toEqual({ a: sound });
});

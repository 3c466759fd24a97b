/*
 * Runs the real statistics and their storage against a local test server, with browser storage in
 * memory and a clock that the tests set. The first test follows counters over a change of day and
 * a restart. The second lets 300 sends fail in several ways and then checks that the server's
 * total is still exact.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createServices, type Services } from '../../../fixtures/services';
import { installMemoryStorage } from '../../../src/browser/memoryStorage';
import { insightStorage } from './insightStorage';
import { createInsights } from './insights';

const DAY_MS = 86_400_000;
const EVENT = '/insights/v1/event';

let services: Services;
let now: number;
beforeEach(async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  installMemoryStorage();
  services = await createServices();
  // Without a zone this is local time. From noon, adding 24 hours reaches the next calendar day
  // even if the clocks change.
  now = new Date('2026-03-01T12:00').getTime();
});
afterEach(async () => {
  vi.restoreAllMocks();
  await services.close();
});

/**
 * Each call acts like a restart: the counters in memory are new, but storage stays.
 */
const start = () =>
  createInsights({
    storage: insightStorage,
    apiUrl: services.url,
    fetch,
    app: 'linux-1.0.0',
    token: async () => null,
    saveDelayMs: 0,
    now: () => now,
  });
/** What the server has been told, in short. */
const told = () =>
  services.insights.events.map(({ day, name, code, platform, count, ms }) =>
    [day.slice(5), name, platform, code, `x${count}`, ms].filter(Boolean).join(' '),
  );
const sends = () => services.requests.filter(({ path }) => path === EVENT).length;

test('counts by day, action, platform and code, and forgets no day', async () => {
  const insights = start();
  await insights.bump('lookup', 0);
  await insights.bump('lookup', 150_000);
  await insights.bump('lookup', 2.6, { platform: 'youtube', code: 'a b' });
  await insights.bump('watch_time', 1, {}, 1500.4);
  await insights.save();
  // The new instance finds yesterday's stored counters, and its first bump turns them into three
  // events.
  now += DAY_MS;
  const next = start();
  await next.bump('feature', 1, { code: 'speak.cloud' });
  await next.error('tts_failed', 'a b');
  await next.heartbeat('ja>zh', 'linux');
  await next.heartbeat('ja>zh', 'linux');
  await next.activate('youtube');
  await next.activate('youtube');
  // Three events of the first day, then the error, one heartbeat, one activation and the feature
  // counter. The repeated heartbeat and activation add nothing. The feature comes last because its
  // counter only becomes an event at the flush.
  expect(await next.flush()).toBe(7);
  expect(told()).toEqual([
    '03-01 lookup x100000',
    '03-01 lookup youtube x3',
    '03-01 watch_time x1 1500',
    '03-02 tts_failed x1',
    '03-02 daily linux ja>zh x1',
    '03-02 first_use youtube x1',
    '03-02 feature speak.cloud x1',
  ]);
  expect([await next.flush(), await next.peek()]).toEqual([0, []]);
});

const page = { status: 200, body: '<!doctype html>', headers: { 'content-type': 'text/html' } };
test.each([
  ['an error', { answer: { status: 500 } }],
  ['a refusal', { answer: { status: 429 } }],
  ['the page of another network', { answer: page }],
  ['no answer that arrives', { cut: 'after' }],
] as const)('%s costs no event, however long it lasts', async (_, fault) => {
  const insights = start();
  services.faults.add({ on: EVENT, times: 300, ...fault });
  for (let tries = 0; tries < 300; tries++) {
    await insights.bump('lookup');
    await insights.flush();
  }
  // After the first failure each flush only repeats the same queued event, so there is one request
  // per round.
  expect(sends()).toBe(300);
  await insights.error('js_error');
  await insights.flush();
  const lookups = services.insights.events.filter(({ name }) => name === 'lookup');
  // The first event carries 1 and stays unchanged during the tries. The other 299 lookups go on
  // counting and leave as a second event: 1 + 299 = 300. With js_error that makes three events.
  expect(lookups.reduce((sum, { count }) => sum + count, 0)).toBe(300);
  expect([told().length, await insights.peek()]).toEqual([3, []]);
});

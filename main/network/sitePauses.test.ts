import { expect, test, vi } from 'vitest';
import { backoffOf, createHostGate } from './sitePauses';

const NOW = Date.UTC(2026, 0, 1);
const inMinutes = (minutes: number) => new Date(NOW + minutes * 60_000).toUTCString();

test.each([
  [429, '120', 120_000],
  [429, null, 300_000],
  [429, 'soon', 300_000],
  [429, '86400', 3_600_000],
  [503, null, null],
  [503, inMinutes(10), 600_000],
  [503, inMinutes(-10), 0],
  [500, '120', null],
])('status %i with Retry-After %s pauses for %s ms', (status, retryAfter, ms) => {
  expect(backoffOf(status, retryAfter, NOW)).toBe(ms);
});

test('one task per host at a time, a pause apart; hosts do not wait for each other', async () => {
  let now = 0;
  const log: string[] = [];
  const gate = createHostGate({
    now: () => now,
    sleep: async (ms) => {
      log.push(`sleep ${ms}`);
      now += ms;
    },
  });
  const first = gate.run('https://a.example/1', async () => {
    log.push('a1');
    await vi.waitFor(() => expect(log).toContain('b1'));
    throw new Error('broken');
  });
  const second = gate.run('https://A.example./2', async () => log.push('a2'));
  const other = gate.run('https://b.example/1', async () => log.push('b1'));
  await expect(first).rejects.toThrow('broken');
  await Promise.all([second, other]);
  expect(log).toEqual(['a1', 'b1', 'sleep 1000', 'a2']);
});

test('what the learner waits for goes before all that is only loaded ahead', async () => {
  const log: string[] = [];
  const gate = createHostGate({ gapMs: 0 });
  const load = (name: string, isAwaited?: boolean) =>
    gate.run('https://a.example/', async () => log.push(name), isAwaited);
  await Promise.all([load('ahead 1'), load('ahead 2'), load('opened', true), load('ahead 3')]);
  expect(log).toEqual(['opened', 'ahead 1', 'ahead 2', 'ahead 3']);
});

test('the longer pause counts, for the whole host', () => {
  let now = 0;
  const gate = createHostGate({ now: () => now });
  gate.pause('https://a.example/feed', 60_000);
  gate.pause('https://a.example/feed', 10_000);
  now = 59_999;
  expect([gate.paused('http://a.example:8080/x'), gate.paused('https://b.example/')]).toEqual([
    true,
    false,
  ]);
  now = 60_000;
  expect(gate.paused('https://a.example/')).toBe(false);
});

test('a clock that is set back makes nobody wait', async () => {
  let now = 8 * 3_600_000;
  const slept: number[] = [];
  const gate = createHostGate({ now: () => now, sleep: async (ms) => slept.push(ms) });
  const address = 'https://a.example/';
  await gate.run(address, async () => gate.pause(address, 60_000));
  now = 0;
  await gate.run(address, async () => undefined);
  expect([slept, gate.paused(address)]).toEqual([[1000], false]);
  gate.pause(address, 60_000);
  now = 60_000;
  expect(gate.paused(address)).toBe(false);
});

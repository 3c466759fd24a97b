/*
 * Exercises the usage statistics through their index: counter keys, the check of stored events,
 * short names for builds and systems, and the screen timer. The timer runs on a hand-set clock, so
 * its steps depend on their order.
 */
import { expect, test } from 'vitest';
import {
  browserFamily,
  cleanInsightEvents,
  clientVersionTag,
  counterKey,
  createScreenTimer,
  deviceOsOf,
  parseCounterKey,
  screenName,
} from '.';

test('counters are keyed by valid parts only', () => {
  // The capitals fail the platform pattern; with no part left, the key is the bare name.
  expect(counterKey('lookup', { platform: 'YouTube' })).toBe('lookup');
  expect(counterKey('lookup', { code: 'ja>zh' })).toBe('lookup||ja>zh');
  expect(parseCounterKey('lookup|youtube|')).toEqual({ name: 'lookup', platform: 'youtube' });
  // Unknown name, too many parts, malformed platform: each gives undefined, which `toEqual` treats
  // like the holes of `Array(3)`.
  expect(['unknown', 'lookup|a|b|c', 'lookup|A|'].map(parseCounterKey)).toEqual(Array(3));
});

test('stored events are checked one by one and the last 200 stay', () => {
  const event = { type: 'action', name: 'lookup', count: 1, day: '2025-02-28', at: 5, extra: 1 };
  const list = Array.from({ length: 250 }, (_, index) => ({ ...event, id: `${index}` }));
  const broken = [
    { ...event, id: 'code', code: 'a b' },
    { ...event, id: 'day', day: '2025-13-01' },
    { ...event, id: 'name', type: 'error' },
    null,
  ];
  // The four broken entries stand last: cutting before filtering would leave only 196.
  const kept = cleanInsightEvents([...list, ...broken]);
  expect(kept).toHaveLength(200);
  // `toEqual` ignores undefined keys, so this expects `extra` to be gone.
  expect(kept.at(-1)).toEqual({ ...event, id: '249', extra: undefined });
  expect(cleanInsightEvents({})).toEqual([]);
});

test('builds, browsers and systems have short names', () => {
  expect(clientVersionTag('win', '1.2.0', true)).toBe('win-1.2.0-dev');
  expect(clientVersionTag('linux', '1.2.0-beta.123')).toBe('linux-0.0.0');
  // "firefox-" and twelve digits already fill the 20 characters, so "-dev" is cut off.
  expect(clientVersionTag('firefox', '123456789012', true)).toBe('firefox-123456789012');
  expect(browserFamily('Chrome/140 Edg/140')).toBe('edge');
  // The text names Linux too; Android wins by standing earlier in the list.
  expect(deviceOsOf('Mozilla/5.0 (Linux; Android 14)')).toBe('android');
});

test('time on a screen counts without the pauses, a day at most', () => {
  let now = 0;
  const reports: unknown[] = [];
  const timer = createScreenTimer(
    (screen, ms) => reports.push([screen, ms]),
    () => now,
  );
  const at = (time: number, step: () => void) => {
    now = time;
    step();
  };
  at(0, () => timer.enter('/reader/[id]'));
  // The trailing slash gives the same screen name, so the time from 0 runs on until the pause at
  // 10.
  at(5, () => timer.enter('/reader/[id]/'));
  at(10, timer.pause);
  at(15, timer.pause);
  at(20, timer.resume);
  // Already running, so the start stays at 20 and the next report is 30.
  at(30, timer.resume);
  at(50, () => timer.enter('/search?q=x'));
  at(1e12, timer.pause);
  expect(reports).toEqual([
    ['reader.id', 10],
    ['reader.id', 30],
    ['other', 86_400_000],
  ]);
  expect(['/', '/(main)/library/shows'].map(screenName)).toEqual(['root', 'library.shows']);
});

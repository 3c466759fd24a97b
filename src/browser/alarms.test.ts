/*
 * Checks the named timers against a fake clock that starts at 0, so that scheduled times are plain
 * offsets in milliseconds.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createAlarms } from './alarms';

beforeEach(() => void vi.useFakeTimers({ now: 0 }));
afterEach(() => void vi.useRealTimers());

test('a later alarm of the same name replaces the first, and a period repeats', async () => {
  const alarms = createAlarms();
  const heard: unknown[] = [];
  alarms.onAlarm.addListener(({ name, scheduledTime }) => heard.push([name, scheduledTime]));

  await alarms.create('sync', { delayInMinutes: 1 });
  await alarms.create('sync', { periodInMinutes: 10 });
  await alarms.create('once', {});
  await vi.advanceTimersByTimeAsync(25 * 60_000);

  // The second 'sync' cancelled the one-minute timer, so nothing is heard at 60,000; of its
  // repeats, two fall within the 25 minutes.
  expect(heard).toEqual([
    ['once', 0],
    ['sync', 600_000],
    ['sync', 1_200_000],
  ]);
  expect(await alarms.get('sync')).toMatchObject({ scheduledTime: 1_800_000, periodInMinutes: 10 });
  expect(await alarms.get('once')).toBeUndefined();
});

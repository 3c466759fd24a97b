/*
 * Feeds createEstimate reports on a faked clock.
 */
import { expect, test, vi } from 'vitest';
import { createEstimate } from './timeLeft';

test('what an earlier run has done does not count as fast', () => {
  vi.useFakeTimers();
  const estimate = createEstimate();
  const reports = [0, 30, 60, 70].map((percent, at) => {
    vi.setSystemTime([0, 500, 1000, 101_000][at] ?? 0);
    return estimate(percent);
  });
  vi.useRealTimers();
  // Counting starts from 60% at 1 s: 10 points then took 100 s, so the remaining 30 take 300.
  expect(reports.map(({ etaSec }) => etaSec)).toEqual([null, null, null, 300]);
});

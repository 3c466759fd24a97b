/*
 * Checks the timing of the sync runner on a fake clock: the pauses after failures, how two
 * requests combine, and what happens to calls during a run. Each test compares the seconds at
 * which runs began.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createSyncRunner } from './whenToSync';

// The clock starts at 0, so the noted times are plain seconds since the test began.
beforeEach(() => void vi.useFakeTimers({ now: 0 }));
afterEach(() => void vi.useRealTimers());

/** Notes at which second each run began. */
function createRunner(work: () => Promise<unknown> = async () => {}) {
  const runs: number[] = [];
  const runner = createSyncRunner(() => {
    runs.push(Date.now() / 1000);
    return work();
  });
  return { runs, runner };
}

// The pauses double from 5 s to 1280 s; the tenth would be 2560 s and is cut to 1800. Three hours
// leave room for four of those.
test('waits longer after every failure, half an hour at most', async () => {
  const { runs, runner } = createRunner(() => Promise.reject(new Error('offline')));
  void runner.now();
  await vi.advanceTimersByTimeAsync(3 * 3_600_000);
  const pauses = runs.slice(1).map((start, index) => start - (runs[index] ?? 0));
  expect(pauses.slice(0, 4)).toEqual([5, 10, 20, 40]);
  expect(pauses.slice(-2)).toEqual([1800, 1800]);
});

// The second request comes at 1 s. With delays 2 and 60 it would be due at 61, so the one due at 2
// stays; with 60 and 2 it is due at 3 and replaces the first.
test.each([
  { title: 'a short one puts off the one before', delays: [2, 2], at: 3 },
  { title: 'a long one leaves a short one alone', delays: [2, 60], at: 2 },
  { title: 'a short one replaces a long one', delays: [60, 2], at: 3 },
])('of two requests $title', async ({ delays, at }) => {
  const { runs, runner } = createRunner();
  for (const delay of delays) {
    runner.request(delay * 1000);
    await vi.advanceTimersByTimeAsync(1000);
  }
  await vi.advanceTimersByTimeAsync(120_000);
  expect(runs).toEqual([at]);
});

// The second and third calls share the run begun at 0 and together ask for a single further one,
// which begins at 3 when the first ends.
test('whoever asks during a run gets that one, and one more follows', async () => {
  const { runs, runner } = createRunner(() => new Promise((done) => setTimeout(done, 3000)));
  const all = [runner.now(), runner.now(), runner.now()];
  await vi.advanceTimersByTimeAsync(3000);
  await Promise.all(all);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(runs).toEqual([0, 3]);
});

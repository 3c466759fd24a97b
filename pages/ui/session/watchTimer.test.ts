/*
 * Plays through a viewing with a clock that the test moves by hand, and checks which stretches of
 * time are reported.
 */
import { expect, test } from 'vitest';
import { createWatchTimer } from './watchTimer';

test('reports the time watched, each minute and for each kind', () => {
  const reports: unknown[] = [];
  let time = 0;
  const timer = createWatchTimer<string>({
    now: () => time,
    report: (...report) => reports.push(report),
  });
  function run(seconds: number, isPlaying: boolean, kind: string) {
    for (let second = 0; second < seconds; second++) {
      timer.tick(isPlaying, kind);
      time += 1000;
    }
    timer.tick(isPlaying, kind);
  }
  run(30, true, 'study');
  run(100, false, 'study');
  run(70, true, 'inside');
  // Ten seconds are left over from the 70 by now. The hour exceeds the longest gap and is dropped,
  // and one more second makes 11_000.
  time += 3_600_000; // the machine slept
  run(0.5, true, 'inside');
  timer.flush();
  timer.tick(true, 'study');
  // Half a second is below the least time reported, so this flush adds nothing.
  time += 500;
  timer.tick(false, 'study');
  timer.flush();
  expect(reports).toEqual([
    [30_000, 'study'],
    [60_000, 'inside'],
    [11_000, 'inside'],
  ]);
});

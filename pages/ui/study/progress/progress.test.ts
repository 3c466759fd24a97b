/*
 * Checks the drag and the marks as plain functions, without a page.
 */
import { expect, test } from 'vitest';
import { createSeekDrag } from './seekDrag';
import { timelineMarks } from './timelineMarks';

test('a drag shows where it would lead, and goes there at its end', () => {
  const heard: unknown[] = [];
  let durationMs = 0;
  const drag = createSeekDrag({
    // The bar spans x 100 to 300: with 1000 ms, x 150 gives 50 / 200 * 1000 = 250, while 999 is
    // held at 1000 and 0 at 0.
    measure: () => ({ left: 100, width: 200 }),
    durationMs: () => durationMs,
    onPreview: (ms) => heard.push(ms),
    onSeek: (ms) => heard.push(`to ${ms}`),
  });
  drag.start(150); // nothing to go through yet
  drag.end();
  durationMs = 1000;
  // A move before a start is ignored, so 250 is heard once.
  drag.move(150);
  drag.start(150);
  drag.move(999);
  drag.end();
  drag.start(0);
  drag.cancel();
  // The preview is cleared before the seek, and a cancelled drag clears it without seeking.
  expect(heard).toEqual([250, 1000, null, 'to 1000', 0, null]);
});

test('neighbouring lines share a mark of the progress line, and saved ones are seen first', () => {
  const lines = (count: number) => ({
    cues: Array.from({ length: count }, (_, at) => ({ begin: at * 1000 })),
    cats: Array.from({ length: count }, (_, at) => (at % 2 ? undefined : 'casual')),
    colors: { casual: 'blue' },
    durationMs: count * 1000,
    offsetMs: 0,
    saved: new Set([3]),
  });
  expect(timelineMarks(lines(4))).toEqual([
    { x: 0, color: 'blue' },
    { x: 0.5, color: 'blue' },
    { x: 0.75, color: 'var(--t1)' },
  ]);
  expect(timelineMarks({ ...lines(500), cats: Array(500).fill('casual') })).toHaveLength(96);
  expect(timelineMarks({ ...lines(4), durationMs: 0 })).toEqual([]);
  // Half a second of 4 seconds moves each mark by 0.125.
  const moved = timelineMarks({ ...lines(4), offsetMs: 500 });
  expect(moved.map(({ x }) => x)).toEqual([0.125, 0.625, 0.875]);
});

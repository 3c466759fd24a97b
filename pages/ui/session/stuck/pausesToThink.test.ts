/*
 * Moves a hand-made clock through one pause at cue 4 and checks whether that pause is noted.
 */
import { expect, test } from 'vitest';
import { createPauseWatch } from './pausesToThink';

test.each([
  { pausedMs: 1500, noted: [] },
  { pausedMs: 10_000, noted: [[4, 'pause']] },
  { pausedMs: 90_000, noted: [] },
  { pausedMs: 10_000, isSuppressed: true, noted: [] },
])('a pause of $pausedMs ms notes $noted', ({ pausedMs, isSuppressed = false, noted }) => {
  const notes: unknown[] = [];
  let time = 0;
  const watch = createPauseWatch({ now: () => time, note: (...note) => notes.push(note) });
  watch.tick(true, 1, false); // opened, not yet playing
  time += 10_000;
  watch.tick(false, 1, false);
  watch.tick(true, 4, false);
  time += pausedMs / 2;
  // A tick in mid-pause: suppressed here, it drops the mark, so the unsuppressed tick that ends
  // the pause notes nothing.
  watch.tick(true, 4, isSuppressed);
  time += pausedMs / 2;
  watch.tick(false, 5, false);
  watch.nudge(-1, 'back');
  expect(notes).toEqual(noted);
});

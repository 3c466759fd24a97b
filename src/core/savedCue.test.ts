/*
 * Checks that a saved spot finds its cue by reference time, and by number where no time is close
 * enough.
 */
import { expect, test } from 'vitest';
import { findSavedCue } from './savedCue';

/**
 * The last cue is compared by its `ref`: 11_990 is 10 ms from 12_000 and finds it, whatever the
 * number 9 says.
 */
const cues = [
  { begin: 1000 },
  { begin: 4000 },
  { begin: 4040 },
  { begin: 9000, ref: 12_000 }, // re-timed
].map((cue, index) => ({ index, end: cue.begin + 1000, text: `${index}`, ruby: [], ...cue }));

test.each([
  { spot: { index: 0, begin: 1050 }, cue: 0 },
  { spot: { index: 2, begin: 4020 }, cue: 2 }, // two lie as near: the number decides
  { spot: { index: 7, begin: 4035 }, cue: 2 },
  { spot: { index: 0, begin: 2500 }, cue: 0 },
  { spot: { index: 0, begin: 3100 }, cue: -1 },
  { spot: { index: -1, begin: 2500 }, cue: -1 },
  { spot: { index: 9, begin: 11_990 }, cue: 3 },
])('finds the line saved as $spot at $cue', ({ spot, cue }) => {
  expect(findSavedCue(cues, spot)).toBe(cue);
});

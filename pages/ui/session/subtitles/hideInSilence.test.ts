/*
 * Checks when a line is hidden, before, between and after cues whose gaps are 0, 400 and 2000 ms.
 */
import { expect, test } from 'vitest';
import type { Cue } from '../../../../src/core/cue';
import { inSilence } from './hideInSilence';

const cues = [
  [1000, 2000],
  [2000, 3000],
  [3400, 4000],
  [6000, 7000],
].map(([begin = 0, end = 0], index): Cue => ({ index, begin, end, text: '', ruby: [] }));

// The 400 ms after 3000 stay under the 500 ms limit; the 2000 ms after 4000 exceed it.
test.each([
  { time: 0, isSilent: true },
  { time: 1000, isSilent: false },
  { time: 3000, isSilent: false }, // for too short a time
  { time: 4000, isSilent: true },
  { time: 7000, isSilent: true },
])('hides the line at $time: $isSilent', ({ time, isSilent }) => {
  expect(inSilence(cues, time)).toBe(isSilent);
});

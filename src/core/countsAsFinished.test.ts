/*
 * Checks two thresholds side by side: at 94 of 100 a film counts as watched but still resumes
 * there, while 95 starts anew. Without a usable length, only `hasEnded` can finish it.
 */
import { expect, test } from 'vitest';
import { isFinishedAt } from './countsAsFinished';
import { resumePosition } from './whereToGoOn';

test.each([
  { position: 89, length: 100, resume: 89, finished: false },
  { position: 94, length: 100, resume: 94, finished: true },
  { position: 95, length: 100, resume: 0, finished: true },
  { position: 95, length: Number.NaN, resume: 95, finished: false },
  { position: 95, length: undefined, resume: 95, finished: false },
])('$position of $length', ({ position, length, resume, finished }) => {
  expect(resumePosition(position, length)).toBe(resume);
  expect(isFinishedAt(position, length, false)).toBe(finished);
  expect(isFinishedAt(position, length, true)).toBe(true);
});

/*
 * Runs the searches by time and the mapping between two time lines on small hand-made tracks.
 * `cuesOf` numbers its rows as they come, so they must be written in order of begin: the searches
 * halve the list and rely on it.
 */
import { describe, expect, test } from 'vitest';
import type { Cue } from './cue';
import { cueAfterAt, cueBeforeAt, cueIndexAt, overlappingIndexes } from './cueAtTime';
import { fromRefTime, toRefTime } from './referenceTime';

type Row = readonly [begin: number, end: number, ref?: number];

const cuesOf = (...rows: readonly Row[]): Cue[] =>
  rows.map(([begin, end, ref], index) => ({
    index,
    begin,
    end,
    text: '',
    ruby: [],
    ...(ref !== undefined && { ref }),
  }));

describe('the cue at a time', () => {
  const cues = cuesOf([1000, 2000], [2000, 3000], [3400, 4000], [6000, 7000]);

  // An end is exclusive: at 3000 the second cue is over, so `at` is -1, yet `before` is 0, counted
  // back from the last cue begun (1 - 1).
  test.each([
    { time: 0, at: -1, before: -1, after: 0 },
    { time: 1000, at: 0, before: -1, after: 1 },
    { time: 2000, at: 1, before: 0, after: 2 },
    { time: 3000, at: -1, before: 0, after: 2 },
    { time: 4000, at: -1, before: 1, after: 3 },
    { time: 7000, at: -1, before: 2, after: -1 },
  ])('$time', ({ time, ...expected }) => {
    expect({
      at: cueIndexAt(cues, time),
      before: cueBeforeAt(cues, time),
      after: cueAfterAt(cues, time),
    }).toEqual(expected);
  });
});

test('finds the spans that touch a part of the text', () => {
  const spans = [
    { start: 0, end: 2 },
    { start: 2, end: 4 },
    { start: 4, end: 6 },
  ];
  // The third span starts at 4, just where the wanted one ends, and stays out.
  expect(overlappingIndexes(spans, { start: 1, end: 4 })).toEqual([0, 1]);
});

test('maps times to the standard recording and back', () => {
  const retimed = cuesOf([10_000, 11_000, 12_000], [20_000, 21_000, 23_000]);
  const times = [500, 15_000, 20_000, 25_000];
  // 15_000 moves by the first cue's 2000, 25_000 by the second's 3000; 500 lies before both and
  // takes the first one's shift.
  const refTimes = [2500, 17_000, 23_000, 28_000];
  expect(times.map((time) => toRefTime(retimed, time))).toEqual(refTimes);
  expect(refTimes.map((time) => fromRefTime(retimed, time))).toEqual(times);
  // An advertisement at the start was cut out: nothing before it exists.
  expect(fromRefTime(cuesOf([0, 1000, 30_000]), 1000)).toBe(0);
  // With `ref` equal to `begin` nothing is re-timed, and the time comes back unrounded.
  expect(toRefTime(cuesOf([10_000, 11_000, 10_000]), 0.4)).toBe(0.4);
});

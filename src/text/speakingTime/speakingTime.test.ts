/*
 * Works out speaking times on numbers small enough to follow by hand. One shared cue is asked both
 * by its character times and by weights that lead to the same groups.
 */
import { describe, expect, test } from 'vitest';
import { tokenizePlainLine } from '../plainWords';
import { blockText } from '../words';
import {
  charGroupTimes,
  groupAtTime,
  groupAtTimeByWeight,
  groupTimes,
  msPerMoraOf,
  wordWeight,
} from '.';

const cue = { begin: 1000, end: 2000, text: 'abcd', times: [1000, 1200, 1500, 1900] };
/**
 * The groups begin at 1000, 1500 and 1900 ms; the time 1200 falls inside the first.
 */
const items = [{ start: 0 }, { start: 2 }, { start: 3 }];

test.each([
  { time: 999, byCharacter: -1, byWeight: -1 },
  { time: 1000, byCharacter: 0, byWeight: 0 },
  { time: 1500, byCharacter: 1, byWeight: 1 },
  { time: 2000, byCharacter: 2, byWeight: 2 },
  { time: 2001, byCharacter: -1, byWeight: -1 },
])('finds what is said at $time', ({ time, byCharacter, byWeight }) => {
  expect(groupAtTime(time, cue, items)).toBe(byCharacter);
  // Weight 4 at 1000 ms each exceeds the cue, so its own 1000 ms are the span. Time 1500 is
  // position 2, past the first weight but short of 1 + 2.
  expect(groupAtTimeByWeight(time, cue, [1, 2, 1], 1000)).toBe(byWeight);
});

test('goes no further than the limit, and needs a time for every character', () => {
  expect(groupAtTime(2000, cue, items, 1)).toBe(1);
  expect(groupAtTimeByWeight(2000, cue, [1, 2, 1], 1000, true, 1)).toBe(1);
  expect(groupAtTime(1500, { ...cue, times: [1000, 1200] }, items)).toBeUndefined();
  expect(groupAtTime(1500, { ...cue, times: [1000, 1200, 1100, 1900] }, items)).toBeUndefined();
});

test('tells when each group begins and the last one ends', () => {
  expect(charGroupTimes(cue, items)).toEqual([1000, 1500, 1900, 2000]);
  // Four units of 100 ms: the speech ends before the cue does.
  expect(groupTimes(cue, [1, 2, 1], 100)).toEqual([1000, 1100, 1300, 1400]);
  expect(groupTimes(cue, [1, 2, 1], 100, false)).toEqual([1000, 1250, 1750, 2000]);
});

// 29 samples are one too few and give the default. With 30, 1500 / 10 is 150, but 500 / 10 is 50
// and is raised to 90.
test.each([
  { samples: 29, durMs: 1500, rate: 130 },
  { samples: 30, durMs: 1500, rate: 150 },
  { samples: 30, durMs: 500, rate: 90 },
])('estimates the rate of $samples cues of $durMs ms', ({ samples, durMs, rate }) => {
  const sample = { durMs, mora: 10, gapToNextMs: 0 };
  // A gap of 101 ms is just too long. Were these counted, the median would be 190.
  const unfit = { durMs: 1900, mora: 10, gapToNextMs: 101 };
  expect(msPerMoraOf([...Array(samples).fill(sample), ...Array(40).fill(unfit)])).toBe(rate);
});

describe('weights', () => {
  // Seven digits weigh 3, one for each three begun; in हिन्दी the virama cancels one of three
  // letters.
  test.each([
    ['en', 'beautiful rhythm 1,234,567', [3, 0.7, 1, 0.7, 3]],
    ['en', 'Hm… —', [1, 2.6, 0.7, 1.8]],
    ['ko', '물소리 OK', [3, 0.7, 1]],
    ['vi', 'nghiêng', [1]],
    ['ru', 'Здравствуйте', [3]],
    ['hi', 'हिन्दी', [2]],
    ['zh-Hans', '知道', [2]],
    ['th', 'ผู้ชาย', [2]],
    ['ar', 'مرحبا', [2]],
  ])('of %s %s', (lang, text, weights) => {
    const { blocks } = tokenizePlainLine(lang, text);
    expect(blocks.map((block) => wordWeight(block, lang))).toEqual(weights);
    expect(blocks.map(blockText).join('')).toBe(text);
  });
});

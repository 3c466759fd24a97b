/*
 * Pins the rounding and limits of speeds, pointer times and shortened lines with worked values.
 */
import { expect, test } from 'vitest';
import { clampSpeed, formatSpeed } from '../../../../src/settings/choices/speedAndRepeat';
import { shortLine } from '../line/lineUnderPointer';
import { timeAtPointer } from './pointerTime';

test('speeds come in steps', () => {
  expect([1.03, 3, 0.1, Number.NaN, '2'].map(clampSpeed)).toEqual([1.05, 2.5, 0.5, 1, 1]);
  expect([2, 0.75].map(formatSpeed)).toEqual(['2.0', '0.75']);
});

test('a place on the progress bar is a time, and its line is cut short', () => {
  // The bar runs from 100 to 300, so 50 lies before it and 150 is a quarter of the way.
  expect([50, 150, 400].map((x) => timeAtPointer(x, 100, 200, 60_000))).toEqual([
    0, 15_000, 60_000,
  ]);
  expect(shortLine(`  a\n b ${'𠮷'.repeat(30)}`)).toBe(`a b ${'𠮷'.repeat(20)}…`);
  expect(shortLine('𠮷'.repeat(24))).toBe('𠮷'.repeat(24));
});

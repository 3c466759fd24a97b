/*
 * Checks that text sizes and bar heights convert both ways, unusable input included.
 */
import { expect, test } from 'vitest';
import { barFractionOf, dragBarHeight, fontVwOfFraction, stepBarHeight } from './subtitleBarHeight';

test('the bar height is stored as a text size', () => {
  expect([2.7, 20, 0, '2.7'].map(barFractionOf)).toEqual([0.18, 0.7, 0.18, 0.18]);
  expect([0.5, 1].map(fontVwOfFraction)).toEqual([7.5, 10.5]);
  expect(dragBarHeight(2.7, -90, 900)).toBe(4.2); // up by a tenth of the window
  expect(dragBarHeight(2.7, -90, 0)).toBe(2.7);
  // 2.7 stands for 18 percent; 19 percent gives 0.19 / 0.18 × 2.7.
  expect(stepBarHeight(2.7, 1)).toBe(2.85);
});

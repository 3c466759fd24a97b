/*
 * Checks where a pane goes, how `clamp` limits a value and what counts as a rectangle.
 */
import { expect, test } from 'vitest';
import { clamp } from '../src/core/clamp';
import { backdropBounds, isRect } from './globalSubtitles';

test('puts a pane behind its card', () => {
  const card = { x: 10.4, y: 5.5, width: 0.4, height: 30.6 };
  // 205.5 rounds up to 206, and the width of 0.4 would round to 0 but is held at 1.
  expect(backdropBounds({ x: 100, y: 200 }, card)).toEqual({
    x: 110,
    y: 206,
    width: 1,
    height: 31,
  });
});

// In the last row the limits cross, and the low one wins.
test.each([
  [5, 0, 10, 5],
  [-5, 0, 10, 0],
  [50, 0, 10, 10],
  [5, 10, 0, 10],
])('keeps %d between %d and %d: %d', (value, low, high, kept) => {
  expect(clamp(value, low, high)).toBe(kept);
});

test.each([
  [{ x: 0, y: -5, width: 1, height: 0.5 }, true],
  [{ x: 0, y: 0, width: 0, height: 1 }, false],
  [{ x: 0, y: Number.NaN, width: 1, height: 1 }, false],
  [{ x: 0, y: 0 }, false],
  [null, false],
])('%j is a rectangle: %s', (value, expected) => expect(isRect(value)).toBe(expected));

import { expect, test } from 'vitest';
import type { SavedPlaces } from '../../src/bridge/channels/global';
import { clamp } from '../../src/core/clamp';
import {
  backdropBounds,
  growUpward,
  isRect,
  moveBy,
  placeGlobal,
  savedDisplay,
} from './placeOnScreen';

const primary = { id: '7', workArea: { x: 0, y: 25, width: 1440, height: 875 } };
const second = { id: '3', workArea: { x: 1440, y: 0, width: 1920, height: 1080 } };
const displays = [primary, second];
const place = { x: 100, y: 500 };

interface Case {
  readonly name: string;
  readonly saved: SavedPlaces;
}

test.each<Case & { readonly last?: string; readonly display: typeof primary }>([
  { name: 'the first start', saved: {}, display: primary },
  {
    name: 'the display of the last place',
    saved: { 3: place, 7: place },
    last: '7',
    display: primary,
  },
  {
    name: 'another one, if the last is gone',
    saved: { 3: place, 9: place },
    last: '9',
    display: second,
  },
  { name: 'no display left', saved: { 9: place }, last: '9', display: primary },
])('chooses a display: $name', ({ saved, last, display }) => {
  expect(savedDisplay(displays, '7', saved, last)).toBe(display);
});

test.each<Case & { readonly width?: number; readonly at: typeof place }>([
  { name: 'never moved: centred above the end', saved: {}, at: { x: 320, y: 692 } },
  { name: 'where it was left', saved: { 7: place }, at: { x: 100, y: 340 } },
  { name: 'below the end', saved: { 7: { x: 0, y: 2000 } }, at: { x: 0, y: 740 } },
  { name: 'above the top', saved: { 7: { x: -50, y: 30 } }, at: { x: 0, y: 25 } },
  { name: 'wider than the display', saved: {}, width: 1600, at: { x: 0, y: 692 } },
])('stands on the display: $name', ({ saved, width = 800, at }) => {
  expect(placeGlobal(primary, saved, { width, height: 160 })).toEqual({
    ...at,
    width,
    height: 160,
  });
});

test('can be moved to another display, but not off all of them', () => {
  const bounds = { x: 600, y: 700, width: 800, height: 160 };
  expect(moveBy(bounds, 900.4, -100, displays)).toEqual({ ...bounds, x: 1500, y: 600 });
  expect(moveBy(bounds, -9000, 9000, displays)).toEqual({ ...bounds, x: 0, y: 920 });
});

test.each([
  { wanted: 360.2, grown: { y: 500, height: 360 } },
  { wanted: 2000, grown: { y: 25, height: 835 } },
  { wanted: 0, grown: { y: 859, height: 1 } },
])('grows upward to $wanted', ({ wanted, grown }) => {
  const bounds = { x: 10, y: 700, width: 800, height: 160 };
  expect(growUpward(bounds, wanted, primary.workArea)).toEqual({ ...bounds, ...grown });
});

test('puts a pane behind its card', () => {
  const card = { x: 10.4, y: 5.5, width: 0.4, height: 30.6 };
  expect(backdropBounds({ x: 100, y: 200 }, card)).toEqual({
    x: 110,
    y: 206,
    width: 1,
    height: 31,
  });
});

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

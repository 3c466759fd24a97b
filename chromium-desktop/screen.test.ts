/*
 * Replaces the default display with two that lie side by side, then checks which one each point
 * and window gets.
 */
import { expect, test } from 'vitest';
import { screen, setDisplays } from './screen';

test('a window and a point find their display', () => {
  const removed: number[] = [];
  // Listens before setDisplays, which emits while it runs.
  screen.on('display-removed', (_event, { id }) => removed.push(id));
  setDisplays([
    { id: 7, bounds: { x: 0, y: 0, width: 1000, height: 800 } },
    { id: 8, bounds: { x: -500, y: 100, width: 500, height: 400 } },
  ]);
  // From x -250, 250 of the 400 columns lie on display 8; from -150 only 150 do.
  const wide = { y: 200, width: 400, height: 100 };
  expect([
    screen.getPrimaryDisplay().id,
    screen.getDisplayNearestPoint({ x: -1, y: 700 }).id,
    screen.getDisplayNearestPoint({ x: -900, y: 0 }).id,
    screen.getDisplayMatching({ x: -250, ...wide }).id,
    screen.getDisplayMatching({ x: -150, ...wide }).id,
    screen.getDisplayMatching({ x: -2000, ...wide }).id,
  ]).toEqual([7, 7, 8, 8, 7, 8]);
  expect(removed).toEqual([1]);
});

/*
 * Checks where the player lands for icons above and below the work area, and on a display narrower
 * than the player.
 */
import { expect, test } from 'vitest';
import { miniPosition } from './miniPlayerWindow';

// With a width of 360, 1072 is the right-hand limit: 1440 - 360 - 8. At a display width of 300
// that limit is negative, and the left one, 8, wins.
test.each([
  { name: 'below an icon in the upper bar', icon: { x: 1400, y: 0 }, at: { x: 1072, y: 28 } },
  { name: 'above one in the lower bar', icon: { x: 700, y: 876 }, at: { x: 532, y: 562 } },
  { name: 'within a small display', icon: { x: 5, y: 0 }, width: 300, at: { x: 8, y: 28 } },
])('the small player stands $name', ({ icon, width = 1440, at }) => {
  const work = { x: 0, y: 25, width, height: 850 };
  expect(miniPosition({ ...icon, width: 24, height: 24 }, work)).toEqual(at);
});

/*
 * Checks the placing arithmetic with plain boxes, without a DOM. The numbers rest on the 8 px gap
 * that is kept to the window's edges and to the opener.
 */
import { expect, test } from 'vitest';
import { type Align, placeAtPoint, placeBeside, placeTooltip, type Side } from './placePopup';

const window = { width: 1000, height: 600 };

// In the second row, left is 1000 - 200 - 8 = 792 and top is 600 - 300 - 8 = 292.
test.each([
  { x: 100, y: 200, left: 100, top: 200 },
  { x: 980, y: 590, left: 792, top: 292 }, // ends 8 px from the window's corner
  { x: 2, y: 3, left: 8, top: 8 },
])('a menu wanted at $x, $y stands inside the window', ({ x, y, left, top }) => {
  expect(placeAtPoint(x, y, { width: 200, height: 300 }, window)).toEqual({ left, top });
});

const opener = { left: 400, top: 100, width: 100, height: 32 };

// The room below is 600 - 100 - 32 - 16 = 452, and above it is 100 - 16 = 84. So a height of 60
// fits above, at 100 - 8 - 60 = 32, while 200 does not.
test.each<{ side: Side; align: Align; height: number; place: object }>([
  { side: 'below', align: 'center', height: 200, place: { left: 350, top: 140, maxHeight: 452 } },
  { side: 'below', align: 'right', height: 200, place: { left: 300, top: 140, maxHeight: 452 } },
  { side: 'above', align: 'left', height: 60, place: { left: 400, top: 32, maxHeight: 84 } },
  // No room above, so below; too long for either, so it scrolls there.
  { side: 'above', align: 'left', height: 200, place: { left: 400, top: 140, maxHeight: 452 } },
  { side: 'above', align: 'left', height: 900, place: { left: 400, top: 140, maxHeight: 452 } },
])('a popup of $height px goes $side where it fits', ({ side, align, height, place }) => {
  expect(placeBeside(opener, { width: 200, height }, window, { side, align })).toEqual(place);
});

// Centred, left is 400 + (100 - 40) / 2 = 430. With the target at 960 that would be 990, so the
// edge holds it at 952.
test.each([
  { target: { left: 400, top: 100 }, left: 430, top: 72 },
  { target: { left: 400, top: 20 }, left: 430, top: 60 }, // the window ends above
  { target: { left: 0, top: 100 }, left: 30, top: 72 },
  { target: { left: 960, top: 100 }, left: 952, top: 72 },
  { target: { left: 400, top: 20 }, hidden: true, left: 352, top: 26 }, // a film lies below
  { target: { left: 10, top: 20 }, hidden: true, left: 118, top: 26 },
])('a tooltip for $target.left, $target.top', ({ target, hidden, left, top }) => {
  const box = { ...target, width: 100, height: 32 };
  // The film begins at the target's lower edge, 20 + 32 = 52, so a tip below at 60 would overlap
  // it.
  const film = hidden ? { left: 0, top: 52, width: 1000, height: 500 } : undefined;
  expect(placeTooltip(box, { width: 40, height: 20 }, window, film)).toEqual({ left, top });
});

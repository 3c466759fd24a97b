/*
 * Checks the size for an area's height and the shrinking of long lines with plain numbers, without
 * a browser layout.
 */
import { expect, test } from 'vitest';
import { lineSizeFor, predictFittingSize } from './fontSize';

test.each([
  [160, 30],
  [244, 38],
  [600, 48],
])('an area of %i px has text of %i px', (height, size) => {
  expect(lineSizeFor(30, height)).toBe(size);
});

// At 39 px, 10 words make one row: 100 + 40 is over 139. At 38 px it is about 97.4 + 40, which
// fits.
test.each([
  { words: 10, boxHeight: 139, size: 38 },
  { words: 30, boxHeight: 214, size: 28 }, // then two rows are enough
  { words: 2000, boxHeight: 214, size: 11 },
])('$words words in $boxHeight px should fit at $size px', ({ words, boxHeight, size }) => {
  const advances = Array.from({ length: words }, () => 90);
  const line = { size: 39, width: 1000, rowHeight: 100, otherHeight: 40 };
  expect(predictFittingSize({ ...line, advances, boxHeight })).toBe(size);
});

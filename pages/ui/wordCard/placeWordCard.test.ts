/*
 * Checks where the card is placed for a word in the subtitle area and for a line lying on a
 * picture. The expected numbers follow from the gap of 8, the margin of 12 and the 300 px that
 * count as enough room.
 */
import { expect, test } from 'vitest';
import { placeByLine, placeWordCard } from './placeWordCard';

const area = { width: 1000, height: 200 };
/** The picture above the area is 500 px high, and the bar below 108. */
const room = { ceiling: -500, below: 108 };

// In the first case the word's middle is 450, so left is 450 - 160 = 290, foot is 50 - 8 and
// maxHeight is 42 + 500 - 12 = 530. In the last, only 42 - 12 = 30 px remain above, so the card
// hangs.
test.each([
  {
    name: 'over its word',
    word: { left: 400, width: 100 },
    place: { left: 290, foot: 42, maxHeight: 530, pointer: 160 },
  },
  {
    name: 'inside the page, still pointing to the word',
    word: { left: 10, width: 60 },
    place: { left: 12, foot: 42, maxHeight: 530, pointer: 28 },
  },
  {
    name: 'scrolling where there is hardly enough room',
    word: { left: 400, width: 100 },
    ceiling: -270,
    place: { left: 290, foot: 42, maxHeight: 300, pointer: 160 },
  },
  {
    name: 'on the other side where it may not rise over the area',
    word: { left: 700, width: 100 },
    ceiling: 0,
    place: { left: 12, head: 8, maxHeight: 292 },
  },
])('the card stands $name', ({ word, ceiling = room.ceiling, place }) => {
  const card = { width: 320, height: 340 };
  expect(placeWordCard({ ...word, top: 50, height: 40 }, card, area, { ...room, ceiling })).toEqual(
    place,
  );
});

// The line ends 60 px below the word's top. At top 60 there are 40 px above and 600 - 120 - 20 =
// 460 below, so the card goes below.
test.each([
  { name: 'below the line where it is at the top', top: 60, place: { head: 128, maxHeight: 460 } },
  { name: 'over its word where it is at the foot', top: 400, place: { foot: 392 } },
])('on a picture the card stands $name', ({ top, place }) => {
  const word = { left: 400, width: 100, top, height: 40 };
  const size = { width: 320, height: 340 };
  const picture = { width: 1000, height: 600 };
  const placed = placeByLine(top + 60)(word, size, picture, { ceiling: 0, below: 0 });
  expect(placed).toMatchObject(place);
});

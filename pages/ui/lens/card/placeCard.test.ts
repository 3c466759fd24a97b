/*
 * Checks `placeCard` with a table of anchors in a window of 1000 by 800. The cases follow the
 * order in which the function tries its places: below, above, beside, lower, and at last over the
 * text.
 */
import { expect, test } from 'vitest';
import { type Anchor, type CardPlace, placeCard } from './placeCard';

const SCREEN = { width: 1000, height: 800 };
const CARD = { width: 400, height: 300 };
const at = (left: number, top: number, width = 100, height = 20) => ({
  left,
  top,
  right: left + width,
  bottom: top + height,
});

interface Case {
  readonly what: string;
  readonly anchor: Anchor;
  readonly card?: typeof CARD;
  readonly place: CardPlace;
}

// All distances rest on a gap of 8. A text that ends at 120 puts the card at 128, and the right
// edge holds it at 1000 - 400 - 8 = 592. Where it must be lower, a text from 300 to 600 leaves 284
// above and 184 below, so it goes above.
test.each<Case>([
  { what: 'below the text', anchor: at(200, 100), place: { left: 200, top: 128 } },
  { what: 'inside, at the right edge', anchor: at(950, 100, 50), place: { left: 592, top: 128 } },
  { what: 'inside, at the left edge', anchor: at(0, 100), place: { left: 8, top: 128 } },
  { what: 'above, near the bottom', anchor: at(200, 780), place: { left: 200, top: 472 } },
  { what: 'after a tall text', anchor: at(100, 50, 300, 700), place: { left: 408, top: 50 } },
  { what: 'before a tall text', anchor: at(600, 50, 390, 700), place: { left: 192, top: 50 } },
  {
    what: 'lower, where the text is wide and tall',
    anchor: at(10, 300, 980, 300),
    place: { left: 10, top: 8, maxHeight: 284 },
  },
  {
    what: 'lower and below, where there is more room',
    anchor: at(10, 200, 980, 330),
    place: { left: 10, top: 538, maxHeight: 254 },
  },
  { what: 'over a text that fills all', anchor: at(0, 0, 1000, 800), place: { left: 8, top: 492 } },
  {
    what: 'at the left edge, if wider than the window',
    anchor: at(200, 100),
    card: { width: 1200, height: 300 },
    place: { left: 8, top: 128 },
  },
])('the card stands $what', ({ anchor, place, card = CARD }) => {
  expect(placeCard(anchor, card, SCREEN)).toEqual(place);
});

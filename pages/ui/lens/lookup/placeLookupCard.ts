import { clamp } from '../../../../src/core/clamp';
import type { CardRect } from '../../stores/study';

export const CARD_WIDTH = 320;
const MARGIN = 8;
const GAP = 10;
/** Of a card that cannot be measured. */
const GUESSED_HEIGHT = 200;
const LEAST_HEIGHT = 80;

interface Size {
  readonly width: number;
  readonly height: number;
}

interface Placement {
  readonly left: number;
  readonly top: number;
  /** Only where the card has too little room. */
  readonly maxHeight?: number;
}

/** Over its word, or else under it; where neither has room, on the roomier side. */
export function placeLookupCard(word: CardRect, cardHeight: number, viewport: Size): Placement {
  const height = cardHeight || GUESSED_HEIGHT;
  const middle = (word.left + word.right) / 2;
  const left = clamp(middle - CARD_WIDTH / 2, MARGIN, viewport.width - CARD_WIDTH - MARGIN);
  const above = word.top - GAP - MARGIN;
  const below = viewport.height - word.bottom - GAP - MARGIN;
  if (height <= above) return { left, top: word.top - GAP - height };
  if (height <= below) return { left, top: word.bottom + GAP };
  return above > below
    ? { left, top: MARGIN, maxHeight: Math.max(LEAST_HEIGHT, above) }
    : { left, top: word.bottom + GAP, maxHeight: Math.max(LEAST_HEIGHT, below) };
}

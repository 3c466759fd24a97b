/** In pixels of the window. */
export interface Anchor {
  readonly left: number;
  readonly top: number;
  readonly bottom: number;
  /** Absent where the card may not stand beside it. */
  readonly right?: number;
}

interface Size {
  readonly width: number;
  readonly height: number;
}

export interface CardPlace {
  readonly left: number;
  readonly top: number;
  /** Given where the card must be lower than it is. */
  readonly maxHeight?: number;
}

/** Between the card and the text, and between the card and the window's edges. */
const GAP = 8;
/** A card lower than this is not worth keeping off the text. */
const LEAST_HEIGHT = 140;

/** Keeps the lower bound where there is no room at all. */
export const within = (value: number, least: number, most: number): number =>
  Math.max(least, Math.min(value, most));

export const keptInside = (place: CardPlace, card: Size, viewport: Size): CardPlace => ({
  left: within(place.left, GAP, viewport.width - card.width - GAP),
  top: within(place.top, GAP, viewport.height - card.height - GAP),
});

/** Below the text, else above, else beside it, else lower; it covers the text only at last. */
export function placeCard(anchor: Anchor, card: Size, viewport: Size): CardPlace {
  const inside = keptInside({ left: anchor.left, top: anchor.top }, card, viewport);
  const { left } = inside;
  const below = anchor.bottom + GAP;
  if (below + card.height <= viewport.height - GAP) return { left, top: below };

  const above = anchor.top - GAP - card.height;
  if (above >= GAP) return { left, top: above };

  if (anchor.right !== undefined) {
    const after = anchor.right + GAP;
    if (after + card.width <= viewport.width - GAP) return { left: after, top: inside.top };
    const before = anchor.left - GAP - card.width;
    if (before >= GAP) return { left: before, top: inside.top };
  }

  const roomBelow = viewport.height - GAP - below;
  const roomAbove = anchor.top - 2 * GAP;
  if (Math.max(roomBelow, roomAbove) < LEAST_HEIGHT) {
    return { left, top: keptInside({ left, top: below }, card, viewport).top };
  }
  return roomBelow >= roomAbove
    ? { left, top: below, maxHeight: roomBelow }
    : { left, top: GAP, maxHeight: roomAbove };
}

// How high a card is about, until it was drawn. In pixels.

/** What it needs besides its picture or its quote. */
export const CARD_FRAME = 92;
/** What it keeps free at both sides together. */
export const CARD_PADDING = 18;

/** The kana on a card of the lens, in pixels. */
export const LENS_TEXT_PX = { min: 14, max: 24 } as const;

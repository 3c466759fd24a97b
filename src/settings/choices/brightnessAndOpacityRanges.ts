// How bright texts can be made, and how opaque what lies behind them: what the sliders offer.

/** The two rows of a line in subtitles, and its translation. */
export const UPPER_ROW_BRIGHTNESS = { min: 0.3, max: 1 } as const;
export const LOWER_ROW_BRIGHTNESS = { min: 0, max: 1 } as const;
export const TRANSLATION_BRIGHTNESS = { min: 0.3, max: 1 } as const;

/** Kanji of texts to read, in percent. */
export const KANJI_BRIGHTNESS = { min: 0, max: 100, step: 5 } as const;

/** The same on a card of the lens, as a part. */
export const LENS_KANJI_BRIGHTNESS = { min: 0, max: 1, step: 0.05 } as const;

/** Behind subtitles and their tools. */
export const BACKGROUND_OPACITY = { min: 0, max: 1, step: 0.05 } as const;

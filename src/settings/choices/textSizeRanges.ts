// How large texts can be made: what the sliders offer. The first sizes stand in `allDefaults.ts`.

/** Texts to study. A setting names its place in this list. */
export const READING_SIZES = [
  { px: 18, label: '比系统小 2 档' },
  { px: 20, label: '比系统小 1 档' },
  { px: 24, label: '和系统一样' },
  { px: 30, label: '比系统大 1 档' },
  { px: 40, label: '比系统大 2 档' },
] as const;

/** The readings over the words of a line, and what stands below them, beside the line's own size. */
export const ROWS_ABOVE = { min: 0.6, max: 1.2 } as const;
export const ROWS_BELOW = { min: 0.5, max: 1.2 } as const;

/** Subtitles inside the picture, beside their usual size. */
export const PICTURE_SUBTITLE_SIZES = { min: 0.8, max: 1.5, step: 0.05 } as const;
/** A size outside of these that was stored or synchronized is brought back to them. */
export const [SMALLEST_PICTURE_SUBTITLES, LARGEST_PICTURE_SUBTITLES] = [0.6, 2];

/** Subtitles over other applications: their text, and their width as a share of the screen's. */
export const GLOBAL_SUBTITLE_SIZES = { min: 0.6, max: 2.4, step: 0.1 } as const;
export const GLOBAL_SUBTITLE_WIDTHS = { min: 0.4, max: 1, step: 0.05 } as const;

/** The kana on a card of the lens, in pixels, and its kanji beside them. */
export const LENS_KANA_PX = { min: 14, max: 24, step: 1 } as const;
export const LENS_KANJI_SIZES = { min: 0.5, max: 1, step: 0.05 } as const;

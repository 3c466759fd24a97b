/** How large subtitles inside the picture are, beside their usual size: what the slider offers. */
export const PICTURE_SUBTITLE_SIZES = { min: 0.8, max: 1.5, step: 0.05 } as const;

/** A size outside of these that was stored or synchronized is brought back to them. */
export const [SMALLEST_PICTURE_SUBTITLES, LARGEST_PICTURE_SUBTITLES] = [0.6, 2];

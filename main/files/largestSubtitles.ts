/** The largest subtitle file, of those that the pages read whole. */
export const LARGEST_SUBTITLES_BYTES = 64 * 1024 * 1024;

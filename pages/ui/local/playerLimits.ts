/** Between two saves of the position while a film plays. */
export const PROGRESS_SAVE_MS = 5000;
/** After this much playing, a film without decoded sound is called silent. */
export const SILENT_CHECK_MS = 3000;
/** Subtitles can be moved this far either way. */
export const OFFSET_LIMIT_MS = 600_000;

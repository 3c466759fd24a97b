// How often the notes on casual speech are compared with those of the server.

export const NOTES_RENEWED_EVERY_MS = 86_400_000;
/** After a comparison that failed. */
export const TRIED_AGAIN_AFTER_MS = 3_600_000;

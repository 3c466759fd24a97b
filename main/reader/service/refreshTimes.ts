/** How often feeds are asked for news. */
export const REFRESH_EVERY_MS = 1_800_000;

export const FIRST_REFRESH_MS = 5000;

/** What one tick fetches a moment later is due at the next one. */
export const DUE_AGAIN_MS = REFRESH_EVERY_MS - 60_000;

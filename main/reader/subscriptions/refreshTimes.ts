// When subscriptions are asked for news.

/** How often feeds are asked for news. */
export const REFRESH_EVERY_MS = 1_800_000;

/** After the application was started. */
export const FIRST_REFRESH_MS = 5000;

/** What one tick fetches a moment later is due at the next one. */
export const DUE_AGAIN_MS = REFRESH_EVERY_MS - 60_000;

/** A machine that wakes up needs a moment to find its network. */
export const ONLINE_AFTER_WAKING_MS = 5000;

/** So long the sync may take before new content is told of: some was heard elsewhere meanwhile. */
export const SYNCED_AFTER_WAKING_MS = 10_000;

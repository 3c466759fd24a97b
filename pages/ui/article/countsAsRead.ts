// When lines of an article or a chapter count as read, for who only scrolls. In milliseconds.

/** Lines that are in sight for so long are read, and not only passed. */
export const READ_AFTER_MS = 2000;

/** Who scrolls further than so many lines may only look something up, until they stay there so long. */
export const FAR_LINES = 30;
export const READ_FAR_AFTER_MS = 20_000;

/** Who has touched nothing for so long isn't reading here. */
export const AWAY_AFTER_MS = 60_000;

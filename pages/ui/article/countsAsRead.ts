/** Lines that are in sight for so long are read, and not only passed. */
export const READ_MS = 2000;

/** Who scrolls further than so many lines may only look something up, until they stay there. */
export const [FAR, STAY_MS] = [30, 20_000];

/** Who has touched nothing for so long isn't reading here. */
export const AWAY_MS = 60_000;

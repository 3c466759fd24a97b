/** How many episodes of the queue are prepared before their turn. */
export const PREPARED_AHEAD = 2;

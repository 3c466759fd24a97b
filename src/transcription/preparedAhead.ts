/** How many episodes of the queue are prepared before their turn. */
export const PREPARED_AHEAD = 2;

/** How many new episodes are prepared unasked, until there is room for more. */
export const NEW_PREPARED_AT_ONCE = 3;

/**
 * How much is kept of what dictation and typing have shown: places of words that went wrong, sentences and
 * rounds. What the server has goes first, then the oldest.
 */
export const MOST_KEPT = { points: 5000, sentences: 2000, sessions: 500 } as const;

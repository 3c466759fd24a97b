// A word's card is for one glance: how much of each it shows.

export const MOST_MEANINGS = 3;
export const MOST_PHRASES = 3;
export const MOST_SPELLINGS = 3;

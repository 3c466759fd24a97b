// A word's card is for one glance: how many meanings, phrases and spellings it shows.

export const MOST_MEANINGS = 3;
export const MOST_PHRASES = 3;
export const MOST_SPELLINGS = 3;

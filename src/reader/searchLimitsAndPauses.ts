// From how many characters on something is searched for, how soon, and how much of it is found.

/** What is subscribed to is searched for shorter words, too, but slowly: the index doesn't know them. */
export const INDEXED_LENGTH = 3;

/** The podcast directory is asked from here on. */
export const DIRECTORY_LENGTH = 2;

/** How long nothing may have been typed before a search begins, by what is searched. */
export const TYPING_PAUSE_MS = {
  subscriptions: 150,
  podcasts: 350,
  /** The podcasts that are listed below one's own subscriptions. */
  podcastsBelow: 400,
  books: 400,
} as const;

/** So many shows, titles and lines a search finds at most, of each. */
export const MOST_SEARCH_HITS = 30;

/** The same for the lines that hold a word of one or two characters. */
export const MOST_SHORT_WORD_LINES = 60;

/** So many shows the podcast directory is asked for. */
export const MOST_DIRECTORY_HITS = 50;

/** So soon it is asked for the same words again. */
export const SEARCHES_KEPT_MS = 60_000;

/** How often an expression was said is counted in so many lines, the latest of all transcripts. */
export const EXPRESSIONS_COUNTED_IN = 3000;

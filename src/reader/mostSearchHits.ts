/** So many shows, titles and lines a search finds at most, of each. */
export const MOST_SEARCH_HITS = 30;

/** The same for the lines that hold a word of one or two characters. */
export const MOST_SHORT_WORD_LINES = 60;

/** So many shows the podcast directory is asked for. */
export const MOST_DIRECTORY_HITS = 50;

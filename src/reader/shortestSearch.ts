// How many characters a search needs.

/** What is subscribed to is searched for shorter words, too, but slowly: the index doesn't know them. */
export const INDEXED_LENGTH = 3;

/** The podcast directory is asked from here on. */
export const DIRECTORY_LENGTH = 2;

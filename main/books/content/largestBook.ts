/** The largest file that is opened as a book. */
export const LARGEST_BOOK_BYTES = 157_286_400;

/** What a packed book may hold once it is unpacked. */
export const LARGEST_UNPACKED_BYTES = 256 * 1024 * 1024;

/** No book has more text; a damaged or hostile file could claim any amount. */
export const LARGEST_TEXT_BYTES = 64 * 1024 * 1024;

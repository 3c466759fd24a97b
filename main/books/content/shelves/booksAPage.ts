/** So many free books are loaded at a time, from each library. One of them gives no other number. */
export const BOOKS_A_PAGE = 32;

/**
 * From so many characters on, without blanks, a text is an article: one that a feed brings is no summary
 * then, and one from a page needs no further proof.
 */
export const SHORTEST_ARTICLE = 200;

/** Below it, a "chapter" is a line of the table of contents or a title page. */
export const CHAPTER_MIN_CHARS = 400;

/** Books without chapters are read in parts. */
export const PARAGRAPHS_OF_A_PART = 60;

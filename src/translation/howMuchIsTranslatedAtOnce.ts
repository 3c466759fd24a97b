/** Letters. Translators are given nothing longer in one piece. */
export const LONGEST_TRANSLATED = 400;
/** Descriptions and the like are cut into parts that stay below it. */
export const LONGEST_PART = 380;

/** Texts that a page may ask for together. */
export const MOST_TEXTS = 120;

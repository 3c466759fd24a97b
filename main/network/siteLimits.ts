/** How long a web site may take to answer. */
export const SITE_ANSWER_MS = 20_000;

/** How much it may send. */
export const SITE_ANSWER_BYTES = 31_457_280;

// How much spoken sound is kept, so that it is heard at once the next time.

export const MOST_WORDS = 3000;
export const MOST_SENTENCE_BYTES = 31_457_280;

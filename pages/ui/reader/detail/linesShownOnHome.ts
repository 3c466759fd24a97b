/** So many lines home shows of the transcript or the article that is picked there. */
export const LINES_SHOWN_ON_HOME = 3;

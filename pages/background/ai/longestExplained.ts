/** Letters of a line. Longer ones aren't explained. */
export const LONGEST_EXPLAINED = 400;

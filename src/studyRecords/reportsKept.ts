/** How many of the learner's reports on wrong notes are kept: the newest. */
export const MOST_REPORTS = 500;

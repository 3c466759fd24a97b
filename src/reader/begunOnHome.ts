/** How many begun episodes home offers to go on with. */
export const BEGUN_ON_HOME = 3;

/** Letters. A longer sentence stays without a translation. */
export const LONGEST_TRANSLATED = 400;

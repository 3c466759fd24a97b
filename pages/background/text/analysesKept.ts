/**
 * How much is kept of the words that texts were taken apart into: 200 long films. The page asks for each in
 * parts of 300 lines, and each part is a record.
 */
export const ANALYSED_PARTS_KEPT = 1000;

/**
 * Decimal: ten to the ninth, not two to the thirtieth.
 */
export const GIGABYTE = 1_000_000_000;

/**
 * Writes a byte count in whole megabytes or tenths of gigabytes.
 */
const GIGABYTE = 1_000_000_000;
const MEGABYTE = 1_000_000;

export const formatBytes = (bytes: number): string =>
  bytes >= GIGABYTE ? `${(bytes / GIGABYTE).toFixed(1)} GB` : `${Math.round(bytes / MEGABYTE)} MB`;

/*
 * Writes a count of bytes in megabytes or, from `GIGABYTE` on, in gigabytes.
 */
import { GIGABYTE } from '../../../../src/bytes/gigabyte';
import { uiLocale } from '../../../../src/i18n';

const MEGABYTE = 1_000_000;

/** "12 MB", "1.4 GB", as the interface language writes it. */
export function formatBytes(bytes: number, decimals = 1): string {
  const isLarge = bytes >= GIGABYTE;
  // Megabytes are whole: 2,600,000 bytes read as 3 MB, a single byte as 1 MB, and only nothing as
  // 0.
  const digits = isLarge ? decimals : 0;
  return new Intl.NumberFormat(uiLocale(), {
    style: 'unit',
    unit: isLarge ? 'gigabyte' : 'megabyte',
    numberingSystem: 'latn',
    minimumFractionDigits: digits,
    maximumFractionDigits: digits,
    useGrouping: false,
  }).format(isLarge ? bytes / GIGABYTE : Math.max(bytes > 0 ? 1 : 0, bytes / MEGABYTE));
}

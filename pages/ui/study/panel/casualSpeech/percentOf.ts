import { clamp } from '../../../../../src/core/clamp';

/** A part in percent of the whole, as far as that is known. */
export function percentOf(part: number, whole: number): number {
  const percent = (part / whole) * 100;
  return Number.isFinite(percent) ? clamp(percent, 0, 100) : 0;
}

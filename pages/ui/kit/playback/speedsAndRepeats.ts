/*
 * Turns the shared speed and repeat settings into what controls need: a range, the countable
 * repeats, and speeds made valid and readable.
 */
import {
  REPEAT_COUNTS,
  SPEED_MAX,
  SPEED_MIN,
  SPEED_STEP,
} from '../../../../src/settings/speedAndRepeat';

export const SPEED_RANGE = { min: SPEED_MIN, max: SPEED_MAX, step: SPEED_STEP } as const;

export const REPEAT_CHOICES: readonly number[] = REPEAT_COUNTS.filter((count) => count !== 'loop');

export function clampSpeed(value: unknown): number {
  if (typeof value !== 'number' || !Number.isFinite(value)) return 1;
  const clamped = Math.min(SPEED_MAX, Math.max(SPEED_MIN, value));
  // Multiplying by the step can leave binary residue, which two decimals cut off.
  return Number((Math.round(clamped / SPEED_STEP) * SPEED_STEP).toFixed(2));
}

export const formatSpeed = (speed: number): string =>
  Number.isInteger(speed) ? speed.toFixed(1) : String(speed);

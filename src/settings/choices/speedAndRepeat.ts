/** How often a line plays; "loop" never stops. */
export type RepeatCount = number | 'loop';

/** In a flow, too. */
export const MOST_REPEATS = 10;

/**
 * Runs from 2 to 10: nine entries, each its index plus 2. Playing once is no choice here.
 */
export const REPEAT_CHOICES: readonly number[] = Array.from(
  { length: MOST_REPEATS - 1 },
  (_, at) => at + 2,
);
export const REPEAT_COUNTS: readonly RepeatCount[] = [...REPEAT_CHOICES, 'loop'];

/**
 * Compares without converting, so '3', 2.5 and 1 all fail, though `clampRepeatCount` can return 1.
 */
export const isValidRepeatCount = (value: unknown): value is RepeatCount =>
  REPEAT_COUNTS.includes(value as RepeatCount);

/** A flow may also have a line played once. */
export function clampRepeatCount(count: unknown): RepeatCount {
  if (count === 'loop') return count;
  // `|| 1` catches NaN, which would otherwise pass through both bounds; '4' gives 4, 12 gives 10.
  return Math.min(MOST_REPEATS, Math.max(1, Math.round(Number(count)) || 1));
}

export const isRepeating = (repeat: boolean, count: RepeatCount): boolean =>
  repeat && (count === 'loop' || count > 1);

export const repeatCountLabel = (count: RepeatCount): string =>
  count === 'loop' ? '∞' : `×${count}`;

export const autoPauseLabel = (on: boolean): string => (on ? '读完停下' : '读完接着放');

export const SPEED_MIN = 0.5;
export const SPEED_MAX = 2.5;
export const SPEED_STEP = 0.05;

/** The bars of the speed chooser. */
export const SPEED_CHOICES = [0.5, 0.75, 0.9, 1, 1.25, 1.5, 2, 2.5] as const;
/** The speeds in the application menu. */
export const MENU_SPEEDS = [0.5, 0.6, 0.7, 0.8, 0.9, 1, 1.25, 1.5] as const;

/**
 * Steps are not checked: 1.03 passes, while NaN fails both comparisons.
 */
export const isValidSpeed = (value: unknown): value is number =>
  typeof value === 'number' && value >= SPEED_MIN && value <= SPEED_MAX;

/**
 * Converting back to a number drops trailing zeros: 1.50 shows as 1.5×.
 */
export const speedLabel = (speed: number): string => `${Number(speed.toFixed(2))}×`;

export const SPEED_RANGE = { min: SPEED_MIN, max: SPEED_MAX, step: SPEED_STEP } as const;

export function clampSpeed(value: unknown): number {
  if (typeof value !== 'number' || !Number.isFinite(value)) return 1;
  const clamped = Math.min(SPEED_MAX, Math.max(SPEED_MIN, value));
  // Snaps to the nearest step, 1.13 to 1.15; `toFixed` then trims the floating-point residue of
  // the multiplication.
  return Number((Math.round(clamped / SPEED_STEP) * SPEED_STEP).toFixed(2));
}

/**
 * Whole speeds keep one decimal, so 2 reads 2.0.
 */
export const formatSpeed = (speed: number): string =>
  Number.isInteger(speed) ? speed.toFixed(1) : String(speed);

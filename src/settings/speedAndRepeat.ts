/** How often a line plays; "loop" never stops. */
export type RepeatCount = number | 'loop';

export const REPEAT_COUNTS: readonly RepeatCount[] = [2, 3, 4, 5, 6, 7, 8, 9, 10, 'loop'];

export const isValidRepeatCount = (value: unknown): value is RepeatCount =>
  REPEAT_COUNTS.includes(value as RepeatCount);

export const isRepeating = (repeat: boolean, count: RepeatCount): boolean =>
  repeat && (count === 'loop' || count > 1);

/** The pause between two plays of a line, as a part of its length. */
export const REPEAT_GAP = 0.5;

export const repeatCountLabel = (count: RepeatCount): string =>
  count === 'loop' ? '∞' : `×${count}`;

export const autoPauseLabel = (on: boolean): string => (on ? '读完停下' : '读完接着放');

export const SPEED_MIN = 0.5;
export const SPEED_MAX = 2.5;
export const SPEED_STEP = 0.05;

export const isValidSpeed = (value: unknown): value is number =>
  typeof value === 'number' && value >= SPEED_MIN && value <= SPEED_MAX;

export const speedLabel = (speed: number): string => `${Number(speed.toFixed(2))}×`;

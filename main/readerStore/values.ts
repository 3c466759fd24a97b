// Reading columns of our own tables, whose schema says what they hold.
import type { SqlValue } from '../data/database';

type Column = SqlValue | undefined;

export const textOrNull = (value: Column): string | null =>
  value === null || value === undefined ? null : String(value);

export const numberOrNull = (value: Column): number | null =>
  value === null || value === undefined ? null : Number(value);

export const flagOrNull = (value: Column): boolean | null =>
  value === null || value === undefined ? null : Number(value) === 1;

/*
 * Pins the day's boundary one millisecond before it and exactly on it.
 */
import { expect, test } from 'vitest';
import { dayInUtc8 } from './practiceDay';

test('the day of practice changes at 16:00 UTC', () => {
  const change = Date.UTC(2024, 11, 31, 16);
  expect([dayInUtc8(change - 1), dayInUtc8(change)]).toEqual(['2024-12-31', '2025-01-01']);
});

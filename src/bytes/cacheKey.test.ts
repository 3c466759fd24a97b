/*
 * Pins cache keys and the day boundary to literal values, since a changed key would no longer
 * match what was stored under the old one.
 */
import { expect, test } from 'vitest';
import { dayInUtc8 } from '../core/days';
import { cacheKey } from './cacheKey';

test.each([
  [['abc'], 'saved:1:6033cc93'],
  [[], 'saved:0:811c9dc5'],
  [['abc', ''], 'saved:2:a8b14db'],
  [['ab', 'c'], 'saved:2:d31607e9'],
])('keys of caches stay the same: %j', (texts, key) => {
  expect(cacheKey('saved', texts)).toBe(key);
});

// 16:00 UTC is midnight at UTC+8.
test('the day of practice changes at 16:00 UTC', () => {
  const change = Date.UTC(2024, 11, 31, 16);
  expect([dayInUtc8(change - 1), dayInUtc8(change)]).toEqual(['2024-12-31', '2025-01-01']);
});

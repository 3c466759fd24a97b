/*
 * Pins exact keys, because a changed hash would no longer find results cached under the old ones.
 */
import { expect, test } from 'vitest';
import { cacheKey } from './linesKey';

test.each([
  [['abc'], 'saved:1:6033cc93'],
  [[], 'saved:0:811c9dc5'],
  [['abc', ''], 'saved:2:a8b14db'],
  [['ab', 'c'], 'saved:2:d31607e9'],
])('keys of caches stay the same: %j', (texts, key) => {
  expect(cacheKey('saved', texts)).toBe(key);
});

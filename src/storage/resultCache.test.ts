/*
 * Overfills a small cache on an in-memory IndexedDB, which the first import installs as a global.
 */
import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { createResultCache } from './resultCache';

test('a full cache drops what was used longest ago', async () => {
  const cache = createResultCache<number>('results', 3);
  for (const [index, key] of ['a', 'b', 'c'].entries()) await cache.put(key, index);
  await cache.get('a');
  // Reading 'a' made it newer than 'b', so 'b' goes now.
  await cache.put('d', 3);
  const kept = await Promise.all(['a', 'b', 'c', 'd'].map(cache.get));
  expect(kept).toEqual([0, undefined, 2, 3]);

  await cache.clear();
  expect(await cache.get('a')).toBeUndefined();
});

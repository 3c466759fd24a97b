/*
 * Links one item and looks it up by its episode; an episode without an item gives null. Storage is
 * in memory, installed before each test.
 */
import { beforeEach, expect, test } from 'vitest';
import { installMemoryStorage } from '../../../../src/browser/memoryStorage';
import { itemKeyForEpisode, linkItemEpisode } from './itemEpisodes';

beforeEach(() => void installMemoryStorage());

test('finds the item that an episode belongs to', async () => {
  await linkItemEpisode('a', 'film');
  expect([await itemKeyForEpisode('film'), await itemKeyForEpisode('other')]).toEqual(['a', null]);
});

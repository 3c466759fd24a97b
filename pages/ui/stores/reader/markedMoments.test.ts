/*
 * Adds three marks at once, two of them equal, to show that queued writes lose none and that
 * taking marks removes them.
 */
import { beforeEach, expect, test } from 'vitest';
import { installMemoryStorage } from '../../../../src/browser/memoryStorage';
import { addTimeMark, takeTimeMarks } from './markedMoments';

beforeEach(() => void installMemoryStorage());

test('marks of an item come back once, in order', async () => {
  await Promise.all([9, 3, 9].map((ms) => addTimeMark('a', ms)));
  expect(await takeTimeMarks('a')).toEqual([3, 9]);
  expect(await takeTimeMarks('a')).toEqual([]);
});

import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { createResultCache } from '../../storage/resultCache';
import { createEnglishBreaks, type EnglishBreaks } from '.';

const linesOf = (count: number) => Array.from({ length: count }, (_, at) => `line ${at}`);

function setUp(
  breaksOf = (lines: readonly string[]): readonly EnglishBreaks[] => lines.map(() => [1]),
) {
  const batches: number[] = [];
  const service = createEnglishBreaks(createResultCache(`db-${Math.random()}`), async (lines) => {
    batches.push(lines.length);
    return { breaks: breaksOf(lines) };
  });
  return { service, batches };
}

test('an episode is tagged in batches, and once', async () => {
  const { service, batches } = setUp();
  const lines = linesOf(401);
  expect(await service.englishBreaks(lines)).toEqual(lines.map(() => [1]));
  await service.englishBreaks(lines);
  expect(batches).toEqual([400, 1]);
  // The key covers the whole list: one changed line has all 401 computed again.
  await service.englishBreaks([...lines.slice(1), 'another']);
  expect(batches).toEqual([400, 1, 400, 1]);
});

test('a miscounted answer fails the request, and nothing is kept of it', async () => {
  const { service, batches } = setUp(() => []);
  await expect(service.englishBreaks(['a'])).rejects.toThrow('英语意群没算出来');
  await expect(service.englishBreaks(['a'])).rejects.toThrow('英语意群没算出来');
  expect(batches).toEqual([1, 1]);
  await expect(service.englishBreaks(['a', 1])).rejects.toThrow('英语意群请求格式不对');
});

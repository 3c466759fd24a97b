/*
 * Checks the order that groupSavedLines gives to the groups and to the lines inside them.
 */
import { expect, test } from 'vitest';
import type { SavedLine } from '../../../../../src/saved';
import { groupSavedLines } from './linesByEpisode';

const line = (episodeId: string, begin: number, savedAt: string, title = episodeId): SavedLine => ({
  id: `${episodeId}|${begin}`,
  platform: 'local',
  episodeId,
  title,
  index: 0,
  begin,
  savedAt,
});

test('the current episode comes first, then the last saved; each with its newest title', () => {
  const lines = [
    line('old post', 5, '2026-01-01', 'Old title'),
    line('old post', 2, '2026-01-02', 'New title'),
    line('b', 1, '2026-02-01'),
    line('c', 1, '2026-03-01'),
  ];
  const shown = groupSavedLines(lines, 'local:old post').map(({ title, lines }) => [
    title,
    ...lines.map(({ begin }) => begin),
  ]);
  // The current episode leads although its saves are the oldest. Its title is that of its later
  // save, while its lines run by begin, 2 before 5. Then c precedes b, as it was saved later.
  expect(shown).toEqual([
    ['New title', 2, 5],
    ['c', 1],
    ['b', 1],
  ]);
});

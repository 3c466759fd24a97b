/*
 * Checks how saved lines are grouped by the item they belong to.
 */
import { expect, test } from 'vitest';
import type { SavedLine } from '../../../../src/saved';
import { savedLinesByItem } from './savedLinesByItem';

test('saved lines are found under their item, as an article and as an episode', () => {
  const lines = ['article:book:gut:84:3', 'film', 'another', 'film'].map(
    (episodeId, index) => ({ id: `${index}`, episodeId }) as SavedLine,
  );
  // Both items name the same episode, and the later one gets its lines; a line whose episode no
  // item names is left out.
  const byItem = savedLinesByItem(lines, { old: 'film', new: 'film' });
  expect([...byItem].map(([key, of]) => [key, ...of.map(({ id }) => id)])).toEqual([
    ['book:gut:84:3', '0'],
    ['new', '1', '3'],
  ]);
});

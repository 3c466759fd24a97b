/*
 * Runs removal against an in-memory storage, once where it succeeds and once where the store
 * refuses it.
 */
import { expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../../../../src/browser/memoryStorage';
import { saveWord } from '../../../../src/saved';
import { savedItems, unsave } from './savedItems';

test('a removed word is out of sight at once, and comes back if that was not stored', async () => {
  const { local } = installMemoryStorage();
  for (const lemma of ['a', 'b']) await saveWord({ lemma }, new Date(lemma === 'a' ? 1 : 2));
  // Without a subscriber nobody has the lists read, and the wait below would time out.
  savedItems.subscribe(() => {});
  const lemmas = () => savedItems.get().words.map(({ lemma }) => lemma);
  await vi.waitFor(() => expect(lemmas()).toEqual(['b', 'a']));

  const removed = unsave('words', 'a|');
  // Checked before the promise is awaited, so only the ids that are leaving can have hidden the
  // word.
  expect(lemmas()).toEqual(['b']);
  await removed;
  expect(lemmas()).toEqual(['b']);

  vi.spyOn(local, 'editList').mockRejectedValue(new Error('full'));
  const refused = unsave('words', 'b|');
  expect(lemmas()).toEqual([]);
  await expect(refused).rejects.toThrow('full');
  expect(lemmas()).toEqual(['b']);
});

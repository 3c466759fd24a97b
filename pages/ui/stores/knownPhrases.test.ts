import { expect, test } from 'vitest';
import { createKnownPhrases } from './knownPhrases';

test('a phrase that is marked while the list is read stays marked', async () => {
  const phrases = createKnownPhrases({
    known: async () => ['じゃん', 'っす'],
    setKnown: async () => {},
  });
  const loading = phrases.load();
  phrases.set('ちゃう', true);
  phrases.set('っす', false);
  await loading;
  expect([...phrases.get()]).toEqual(['じゃん', 'ちゃう']);
});

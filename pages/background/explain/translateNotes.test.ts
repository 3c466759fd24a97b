import { expect, test } from 'vitest';
import { translateNotes } from './translateNotes';

test('only what is Chinese in a note is translated', async () => {
  const note = {
    written: 'けれど',
    writtenMap: { けど: 'けれど' },
    mean: '但是\n不过',
    ex: '行きたいけど＝想去是想去；けどね＝不过呢',
    variants: { けども: { mean: '不过' } },
    subtext: { gist: '多半不去', reply: 'また今度' },
  };
  const asked: string[] = [];
  const notes = await translateNotes({ 'casual.kedo': note }, async (texts) => {
    asked.push(...texts);
    return texts.map((text) => (text === '不过呢' ? null : `en ${text}`));
  });
  expect(asked).toEqual(['但是', '不过', '想去是想去', '不过呢', '多半不去']);
  expect(notes).toEqual({
    'casual.kedo': {
      ...note,
      mean: 'en 但是\nen 不过',
      ex: '行きたいけど＝en 想去是想去；けどね＝不过呢',
      variants: { けども: { mean: 'en 不过' } },
      subtext: { gist: 'en 多半不去', reply: 'また今度' },
    },
  });
});

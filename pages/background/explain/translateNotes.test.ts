import { expect, test, vi } from 'vitest';
import { translateReply } from './translateNotes';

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
  const reply = { state: 'ok', notes: { 'casual.kedo': note } } as const;
  const { notes } = await translateReply(reply, async (texts) => {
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

test('what a slow translator has not brought yet is asked for again, not shown in Chinese', async () => {
  vi.useFakeTimers();
  const notes = Object.fromEntries(
    Array.from({ length: 40 }, (_, at) => [at, { mean: `是${at}` }]),
  );
  const reply = translateReply({ state: 'ok', notes }, async (texts) => {
    await new Promise((resolve) => setTimeout(resolve, 5000));
    return texts.map(() => 'is');
  });
  await vi.advanceTimersByTimeAsync(12_000);
  vi.useRealTimers();
  const first = Object.fromEntries(Array.from({ length: 10 }, (_, at) => [at, { mean: 'is' }]));
  expect(await reply).toEqual({ state: 'rate', notes: first });
});

/*
 * Tests the translation of notes with small translators written into the tests. A translator gets
 * a list of texts and returns one entry for each, null where it failed; the tests check what is
 * sent, what is sent again and what ends up in the reply. The last table goes through `notesFor`,
 * which first chooses the source language.
 */
import { expect, test, vi } from 'vitest';
import { notesFor } from './languageOfNotes';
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
  const asked: (readonly string[])[] = [];
  const reply = { state: 'ok', notes: { 'casual.kedo': note } } as const;
  const { notes } = await translateNotes(reply, async (texts) => {
    asked.push(texts);
    return texts.map((text) => (text === '不过呢' ? null : `en ${text}`));
  });
  // Each line of `mean` is a text of its own, and from `ex` only the parts after ＝ are sent. 不过
  // occurs twice in the note but is sent once. The text that came back null is tried once more and
  // then stays Chinese.
  expect(asked).toEqual([['但是', '不过', '想去是想去', '不过呢', '多半不去'], ['不过呢']]);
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

const notesOf = (count: number, textOf: (at: number) => string) =>
  Object.fromEntries(Array.from({ length: count }, (_, at) => [at, { mean: textOf(at) }]));

test('a line break that the translator loses costs no other note its translation', async () => {
  const notes = notesOf(100, (at) => `是${at}`);
  // A batch with 是50 in it fails as a whole unless that text is alone.
  const translate = vi.fn(async (texts: readonly string[]) =>
    texts.length > 1 && texts.includes('是50')
      ? texts.map(() => null)
      : texts.map((text) => text.replace('是', 'is ')),
  );
  const reply = { state: 'ok', notes } as const;
  expect((await translateNotes(reply, translate)).notes).toEqual(notesOf(100, (at) => `is ${at}`));
  // One call for each of the 100 texts would break this bound, so a failed batch has to be
  // narrowed down in larger steps.
  expect(translate.mock.calls.length).toBeLessThan(16);
});

test('what a slow translator has not brought yet is asked for again, not shown in Chinese', async () => {
  vi.useFakeTimers();
  const notes = notesOf(120, (at) => `是${at}`);
  const reply = translateNotes({ state: 'ok', notes }, async (texts) => {
    await new Promise((resolve) => setTimeout(resolve, 5000));
    return texts.map(() => 'is');
  });
  // At five seconds a call, two calls made in turn are done by now and bring 80 notes. The third
  // would need 15 seconds, so the reply has to end without it.
  await vi.advanceTimersByTimeAsync(12_000);
  vi.useRealTimers();
  expect(await reply).toMatchObject({ state: 'rate', notes: notesOf(80, () => 'is') });
});

test.each([
  { lang: 'zh-Hant', jan: '……嘛', kamo: '也许' },
  { lang: 'en', jan: 'You see?', kamo: 'en 也许' },
  { lang: 'de', jan: 'de You see?', kamo: 'de 也许' },
  { lang: 'de', jan: 'You see?', kamo: '也许', translator: 'off' },
  { lang: 'de', jan: 'You see?', kamo: '也许', translator: 'broken' },
] as const)(
  'readers of $lang get what was written in English, or its translation (translator: $translator)',
  async ({ lang, jan, kamo, ...given }) => {
    const reply = {
      state: 'ok',
      notes: { jan: { mean: '……嘛' }, kamo: { mean: '也许' } },
      english: { jan: { mean: 'You see?' } },
    } as const;
    // The prefix shows which text was the source: `de You see?` can only come from the English
    // note.
    const answer = await notesFor(lang, reply, async ({ texts }) => {
      if (!('translator' in given)) return { texts: texts.map((text) => `${lang} ${text}`) };
      if (given.translator === 'off') return { skipped: 'off' };
      throw new Error('broken');
    });
    expect(answer).toEqual({ state: 'ok', notes: { jan: { mean: jan }, kamo: { mean: kamo } } });
  },
);

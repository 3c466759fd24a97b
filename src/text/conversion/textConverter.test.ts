/*
 * Checks the text converter with a real tokenizer but with small made-up tables and a made-up
 * translator. `create` builds a converter in which a test replaces just the sources it is about,
 * and `shown` flattens the result into one string a line. The last test leaves the converter aside
 * and reads shipped tables from a queue of files.
 */
import { expect, test, vi } from 'vitest';
import { nodeAnalyser } from '../../../tools/nodeAnalyser';
import { tokenizeLine } from '../analyser';
import { createShippedTables } from './shippedTables';
import { createTextConverter } from './textConverter';

const analyser = await nodeAnalyser();
const zhGloss = new Map([
  ['方', ['方面']],
  ['方|かた', ['位']],
]);

const create = (changes: Partial<Parameters<typeof createTextConverter>[0]> = {}) =>
  createTextConverter({
    tokenizeLines: async (lines) => lines.map((line) => tokenizeLine(analyser, line)),
    kataEn: async () => new Map([['コーヒーカップ', 'coffee cup']]),
    zhGloss: async () => zhGloss,
    katakanaEnglish: () => true,
    kataAmbiguous: () => new Set(['ワケ']),
    kataGoogle: async () => ({ ラテアート: 'latte art' }),
    ...changes,
  });

/**
 * A block reads "top/bottom", or just its top when nothing stands below: ねこ/猫, but と.
 */
const shown = async (converter: ReturnType<typeof create>, text: string, ruby: unknown = []) =>
  (await converter.convert(text, ruby)).lines.map(({ blocks }) =>
    blocks.map(({ top, bottom }) => (bottom ? `${top}/${bottom}` : top)).join(' '),
  );

test('converts line by line, each with its own part of the ruby', async () => {
  // The line feed after 。 is unit 5, so the second line begins at 6 and the first span becomes 0
  // to 2 there. The other starts in the first line and ends in the second, so it is dropped.
  const ruby = [
    { start: 6, end: 8, reading: 'とわ' }, // the second line's first two characters
    { start: 4, end: 8, reading: 'ぬし' }, // runs across the line break
  ];
  expect(await shown(create(), '猫と犬だ。\n永遠\n\n犬', ruby)).toEqual([
    'ねこ/猫 と いぬ/犬 だ 。',
    'とわ/永遠',
    '',
    'いぬ/犬',
  ]);
});

test('puts English under katakana from the table and from the translator', async () => {
  const asked = vi.fn(async () => ({ ラテアート: 'latte art' }));
  const text = 'コーヒーカップとラテアート';
  expect(await shown(create({ kataGoogle: asked }), text)).toEqual([
    'コーヒーカップ/coffee cup と ラテアート/latte art',
  ]);
  expect(asked).toHaveBeenCalledWith(['ラテアート']);
  // A promise that never settles, so the line can come back only through the time limit of 5 ms.
  const late = create({ kataGoogle: () => new Promise(() => undefined), kataGoogleWaitMs: 5 });
  expect(await shown(late, text)).toEqual(['コーヒーカップ/coffee cup と ラテアート']);
  const kataEn = vi.fn();
  await shown(create({ katakanaEnglish: () => false, kataEn }), text);
  expect(kataEn).not.toHaveBeenCalled();
});

test('answers the glosses of a reading before those of the word', async () => {
  // The reading カタ has to meet the key 方|かた. There is no key for ほう, so the plain 方 answers, and
  // an unknown word gives an empty list.
  const query = (lemma: string, reading: string) => ({ lemma, reading });
  expect(
    await create().glossMany([query('方', 'カタ'), query('方', 'ほう'), query('猫', 'ねこ')]),
  ).toEqual([['位'], ['方面'], []]);
});

test('refuses malformed requests', async () => {
  const converter = create();
  const gloss = { lemma: '方', reading: '' };
  await expect(converter.convert('あ'.repeat(2001), [])).rejects.toThrow('请求格式不对');
  await expect(converter.convert('あ', [{ start: 0 }])).rejects.toThrow('请求格式不对');
  await expect(converter.glossMany(Array(51).fill(gloss))).rejects.toThrow('请求格式不对');
});

test('a shipped table that could not be read is read again', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  // The first file has no `entries` and counts as unreadable. Just one is left for the two calls
  // made together, so they must share a single fetch. The 1 among the ambiguous words is left out.
  const files: unknown[] = [{ words: {} }, { entries: { ドア: 'door' }, ambiguous: ['ワケ', 1] }];
  const tables = createShippedTables('service', async () => files.shift());
  expect(await tables.loadKataEn()).toBeNull();
  expect(await Promise.all([tables.loadKataEn(), tables.loadKataEn()])).toEqual(
    Array(2).fill(new Map([['ドア', 'door']])),
  );
  expect(tables.kataAmbiguous()).toEqual(new Set(['ワケ']));
});

/*
 * Exercises the saved lists through the folder's index, on storage in memory that is installed
 * anew before each test. Records get in through the public functions, or straight into `local`
 * where a test needs damaged data or another device's. Fixed times from `at` decide the order in
 * which the lists come back.
 */
import { beforeEach, expect, test } from 'vitest';
import { installMemoryStorage } from '../browser/memoryStorage';
import type { StorageArea } from '../storage/storageItem';
import {
  ankiExportText,
  backfillSavedSentences,
  listSavedLines,
  listSavedWords,
  listStuckLines,
  moveSaved,
  recordLookup,
  recordStuckCue,
  removeSavedWord,
  saveWord,
  sentenceAround,
  storeSavedLine,
} from '.';

let local: StorageArea;
beforeEach(() => {
  ({ local } = installMemoryStorage());
});

const at = (second: number) => new Date(Date.UTC(2026, 0, 1, 0, 0, second));
/**
 * The fraction in `begin` is on purpose: 734.6 is rounded to 735, which then shows in ids and in
 * the kept record.
 */
const line = {
  platform: 'local',
  episodeId: 'film',
  title: 'Film',
  index: 3,
  begin: 734.6,
  text: 'はい',
} as const;

test('a word is kept once for each reading, the last saved first', async () => {
  await saveWord({ lemma: '辛い', reading: 'からい' }, at(1));
  await saveWord({ lemma: '辛い', reading: 'つらい' }, at(2));
  // Has the id of the first save, so it replaces that record, and its later time puts it on top.
  await saveWord({ lemma: '辛い', reading: 'からい', gloss: 'hot' }, at(3));
  expect((await listSavedWords()).map(({ id }) => id)).toEqual(['辛い|からい', '辛い|つらい']);
});

test('a damaged record costs only itself', async () => {
  const good = { id: '猫|ねこ', lemma: '猫', savedAt: at(1).toISOString(), sentence: '' };
  const bare = { id: '犬|いぬ', lemma: '犬', savedAt: at(2).toISOString() };
  const silent = { id: '鳥|とり', lemma: '鳥', savedAt: at(0).toISOString() };
  await local.set({ saved: [null, silent, good, { id: 7 }, 'word', bare] });

  // Only `bare` gains a sentence: `good` has one already, though it is empty, and an empty text
  // for `silent` is not written.
  await backfillSavedSentences(
    new Map([
      [good.id, '猫だ。'],
      [bare.id, '犬だ。'],
      [silent.id, ''],
    ]),
  );
  expect(await listSavedWords()).toEqual([{ ...bare, sentence: '犬だ。' }, good, silent]);
  await removeSavedWord(bare.id);
  expect(await listSavedWords()).toEqual([good, silent]);
});

test('what another device wrote beside a word shows only where it is fit', async () => {
  const word = { id: '猫|ねこ', lemma: '猫', savedAt: at(1).toISOString(), gloss: 'cat' };
  // The word itself is sound, so the record stays. The three unfit members are read as undefined,
  // which `toEqual` treats as absent.
  await local.set({ saved: [{ ...word, reading: {}, pos: null, ms: '1' }] });
  expect(await listSavedWords()).toEqual([word]);
});

test('a line keeps one record for its place, with a title that is whole', async () => {
  await storeSavedLine(line, at(1));
  // 735.2 rounds to 735 as 734.6 did, and the text is the same, so the first record is replaced.
  // The title has 301 UTF-16 units; the emoji at its end must go as a whole, not leave half a
  // pair.
  await storeSavedLine({ ...line, begin: 735.2, title: `${'a'.repeat(299)}😀` }, at(2));
  expect(await listSavedLines()).toEqual([
    {
      ...line,
      id: 'local:film|735',
      begin: 735,
      title: 'a'.repeat(299),
      savedAt: at(2).toISOString(),
    },
  ]);
});

test('lines that begin together are kept side by side, each of them once', async () => {
  // Without a text, as a line from another device is, so a line with a text at the same time may
  // take its place.
  const elsewhere = { ...line, id: 'local:film|2000', begin: 2000, savedAt: '', text: undefined };
  await local.set({ lines: [elsewhere] });
  const said = [
    { text: 'はい' },
    { text: 'いいえ' },
    { text: 'No', lang: 'en' },
    { text: 'No', lang: 'it' },
    { text: 'いいえ' },
    { text: '何？', begin: 2000 }, // the other device may mean this one
  ];
  // The first four take 735 to 738, since a different text or language needs a place of its own.
  // The second "いいえ" finds itself at 736 again, and "何？" replaces the record without a text at
  // 2000.
  for (const each of said) {
    await storeSavedLine({ ...line, ...each });
    await recordStuckCue({ ...line, ...each }, 'replay');
  }
  const kept = ['735 はい', '736 いいえ', '737 No', '738 No', '2000 何？'];
  for (const list of [await listSavedLines(), await listStuckLines()]) {
    const lines = list.toSorted((a, b) => a.begin - b.begin);
    expect(lines.map(({ begin, text }) => `${begin} ${text}`)).toEqual(kept);
    expect(lines.map(({ id }) => id)).toEqual(lines.map(({ begin }) => `local:film|${begin}`));
  }

  // Another copy of the film was studied, too.
  await storeSavedLine({ ...line, episodeId: 'copy', text: 'ええ' });
  // In `film` the places 735 to 738 are taken, so the line from `copy` moves to 739 and nothing is
  // overwritten.
  await moveSaved(new Map([['copy', 'film']]));
  expect((await listSavedLines()).map(({ text }) => text).sort()).toEqual(
    ['No', 'No', 'ええ', 'いいえ', 'はい', '何？'].sort(),
  );
});

test('lines are listed as hard after one clear sign or two faint ones', async () => {
  await recordStuckCue(line, 'pause', at(1));
  // One pause weighs 1 and a line is listed from 2 on; the second pause reaches that, while a
  // single replay weighs 2 at once.
  expect(await listStuckLines()).toEqual([]);
  await recordStuckCue(line, 'pause', at(2));
  await recordStuckCue({ ...line, begin: 9000 }, 'replay', at(3));
  expect(
    (await listStuckLines()).map(({ begin, pause, replay }) => [begin, pause, replay]),
  ).toEqual([
    [9000, 0, 1],
    [735, 2, 0],
  ]);
});

test('looking a word up counts once at each place', async () => {
  const word = { id: '猫|ねこ', lemma: '猫', reading: 'ねこ', pos: '名詞', gloss: 'cat' };
  const spot = { platform: 'web', episodeId: '', title: 'b'.repeat(400), ms: 0, cueIndex: 0 };
  const counts = [];
  // The long title comes twice and must count once, which works because it is shortened before it
  // is compared. Id and time are equal throughout, so for `web` the title alone makes a new place.
  for (const title of [spot.title, spot.title, 'second', 'third', 'fourth']) {
    const { count, last } = await recordLookup(word, { ...spot, title });
    counts.push([count, last?.title.slice(0, 6)]);
  }
  expect(counts).toEqual([
    [1, undefined],
    [1, undefined],
    [2, 'bbbbbb'],
    [3, 'second'],
    [4, 'third'],
  ]);
  // Read from storage directly, because `recordLookup` returns only the count and one spot. Of the
  // four places counted, the last three are kept.
  const { lookups } = (await local.get('lookups')) as { lookups: [{ spots: unknown[] }] };
  expect(lookups[0].spots).toHaveLength(3);
});

// Position 99 is clamped to the last character. In the last row 200 units around the position
// would be 100 to 300, and both edges fall inside an emoji, so 101 to 299 remain: 99 whole ones.
test.each([
  ['あ。いう？え', 3, 'いう？'],
  ['あ。いう？え', 99, 'え'],
  [' hello\nthere ', 2, 'hello'],
  ['', 0, ''],
  [`a${'😀'.repeat(200)}`, 200, '😀'.repeat(99)],
])('finds the sentence in %j at %i', (text, position, sentence) => {
  expect(sentenceAround(text, position)).toBe(sentence);
});

test('a word becomes one row of a card file, whatever it holds', () => {
  const word = { id: '1', lemma: '猫', savedAt: '' };
  const rows = ankiExportText([
    {
      ...word,
      reading: 'ねこ',
      gloss: 'cat\t<small>',
      sentence: '"猫"\nだ',
      episodeTitle: 'A & B',
      ms: 65_000,
    },
    { ...word, lemma: '#猫[sound:a.mp3]', ms: Number.NaN },
  ]);
  // Tabs part the fields and line breaks part the rows, so neither may survive inside a value. The
  // second row has no gloss and no valid time, yet keeps its tab.
  expect(rows.split('\n')).toEqual([
    '猫<br>&quot;猫&quot;<br>だ\tねこ<br>cat &lt;small&gt;<br><small>A &amp; B 1:05</small>',
    '&#35;猫&#91;sound:a.mp3]<br>\t',
  ]);
});

/*
 * Checks what a Japanese word's card shows and what would be saved from it, with small made-up
 * words and dictionary entries. The helpers fill in the fields that a test does not care about, so
 * each test names only what decides its result.
 */
import { expect, test } from 'vitest';
import type { JmdictEntry } from '../../../../src/text/lookup';
import type { Word } from '../../../../src/text/words';
import { buildWordCardData } from './japaneseCard';

/**
 * The part of speech is what stands before the first hyphen: "動詞-自立" gives "動詞".
 */
const word = (lemma: string, posDetail: string, surface = lemma): Word => ({
  surface,
  reading: surface,
  lemma,
  pos: posDetail.split('-')[0] ?? '',
  posDetail,
  start: 0,
  end: 1,
  tokenStart: 0,
  tokenEnd: 1,
});
/**
 * Each string is one sense, with its glosses parted by "; ". Tags and notes belong to the sense at
 * the same position.
 */
const entry = (senses: string[], tags?: string[], notes?: string[]): JmdictEntry => ({
  kanji: [],
  kana: ['あげる'],
  pos: [],
  common: true,
  senses: senses.map((text) => text.split('; ')),
  ...(tags && { tags }),
  ...(notes && { notes }),
});
const build = (subject: Word, found: JmdictEntry | null) =>
  buildWordCardData(
    subject,
    { entry: found, error: null, zh: ['给'], sense: 'to give' },
    { hits: [], savedIds: new Set(['あげる|あげる']), colors: {} },
  );

test('shows a word with the sense first that it has in its line, and saves that one', () => {
  // The saved id is lemma and reading joined by a bar, so "あげる|あげる" only matches if the reading
  // comes out as the dictionary form and not as "あげ" from the line.
  const { data, draft } = build(
    word('あげる', '動詞-自立', 'あげ'),
    entry(['to raise; to lift', 'to give; to hand over']),
  );
  const senses = [
    ['to give', 'to hand over'],
    ['to raise', 'to lift'],
  ];
  expect(data).toMatchObject({ reading: 'あげる', saved: true, zh: ['给'], entry: { senses } });
  expect(draft).toEqual({
    lemma: 'あげる',
    reading: 'あげる',
    pos: '動詞',
    gloss: 'to give; to hand over',
  });
  // With no entry there is no dictionary reading, and the inflected "書い" must not stand in for it.
  expect(build(word('書く', '動詞-自立', '書い'), null).data).toMatchObject({ reading: '' });
});

test.each([
  // Older versions knew the word by its kana: it stays saved, and can be unsaved.
  { savedId: 'がっこう|がっこう', surface: 'がっこう', saved: true, lemma: 'がっこう' },
  { savedId: 'がっこう|がっこう', surface: '学校', saved: false, lemma: '学校' },
  { savedId: '学校|がっこう', surface: 'がっこう', saved: true, lemma: '学校' },
])('knows $surface as saved under $savedId: $saved', ({ savedId, surface, saved, lemma }) => {
  // The id saved under kana counts only where the line has the word in kana too. The draft then
  // takes the kana as its lemma, so that it names the same saved word.
  const { data, draft } = buildWordCardData(
    word('学校', '名詞-一般', surface),
    { entry: { ...entry(['school']), kanji: ['学校'], kana: ['がっこう'] }, error: null, zh: [] },
    { hits: [], savedIds: new Set([savedId]), colors: {} },
  );
  expect([data.saved, draft.lemma]).toEqual([saved, lemma]);
});

test.each([
  { posDetail: '助詞-終助詞', first: '(at sentence end) right?' },
  { posDetail: '助詞-間投助詞', first: 'adds rhythm' },
  { posDetail: '感動詞', first: 'hey' },
])('puts the sense of $posDetail first', ({ posDetail, first }) => {
  const senses = ['hey', 'used in the west', 'adds rhythm', 'right?'];
  // The note goes with the fourth sense, which is why "right?" is expected with "(at sentence
  // end)" before it. Of the particle senses, the one tagged as dialect must not come first.
  const found = entry(senses, ['int', 'prt dial', 'prt', 'prt'], ['', '', '', 'at sentence end']);
  const { data } = build(word('ね', posDetail), found);
  expect(data.entry?.senses[0]).toEqual([first]);
});

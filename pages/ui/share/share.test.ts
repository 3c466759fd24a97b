/*
 * Checks which font size a card's line gets, and how the typed fields and a saved card become one
 * card. The fixtures are a card from a saved line and a draft of the fields, and the tests spread
 * single changes over them.
 */
import { expect, test } from 'vitest';
import type { CueAnalysis } from '../../../src/text/cueAnalysis';
import type { ShareCard } from '../stores/share';
import { lineSize } from './card/ShareCardView';
import { type CardDraft, canBeFinished, writtenCard } from './writtenCard';

// 24 and 25 lie on both sides of a limit. The sign takes two UTF-16 units, so counting by `length`
// would make 24 of them 48 and fail the first row.
test.each([
  ['paper', 24, 60],
  ['paper', 25, 50],
  ['paper', 41, 42],
  ['ink', 23, 64],
] as const)('on %s a line of %i characters has %i px', (look, characters, size) => {
  expect(lineSize('𠮷'.repeat(characters), look)).toBe(size);
});

/**
 * The cast is enough, as `writtenCard` only hands the analysis on.
 */
const analysis = { text: '猫' } as CueAnalysis;
/**
 * It has no `own`, which is what makes `writtenCard` keep its source and place.
 */
const saved: ShareCard = {
  text: '猫',
  lang: 'ja',
  analysis,
  translation: 'cat',
  source: 'A film',
  place: '1:02',
  note: { word: '猫', reading: '→ ねこ', text: 'an animal' },
};
const draft: CardDraft = {
  text: ' 猫 ',
  lang: 'ja',
  translation: 'a cat ',
  note: '',
  kind: 'proverb',
  work: '',
};

test('a saved line keeps its source, and its words for as long as they are the same', () => {
  // Trimmed, the draft's text equals the saved one, so the saved analysis stays although none is
  // passed.
  expect(writtenCard(draft, saved, null)).toEqual({
    ...saved,
    translation: 'a cat',
    note: null,
  });
  // '犬' doesn't contain the noted word '猫', so the word and its reading go while the typed note
  // stays.
  expect(writtenCard({ ...draft, text: '犬', note: 'a pet' }, saved, null)).toMatchObject({
    analysis: null,
    note: { word: '', reading: '', text: 'a pet' },
  });
});

test('a new card needs a line, its meaning and a source', () => {
  const isDone = (change: Partial<CardDraft>) =>
    canBeFinished(writtenCard({ ...draft, ...change }, null, null));
  // A proverb names its source by itself; a work needs a title that isn't blank.
  expect([
    isDone({}),
    isDone({ kind: 'work', work: ' ' }),
    isDone({ kind: 'work', work: 'A song' }),
    isDone({ text: ' ' }),
  ]).toEqual([true, false, true, false]);
});

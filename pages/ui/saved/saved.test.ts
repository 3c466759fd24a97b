/*
 * Checks how saved lines are grouped and counted, how the age of an episode is told, and how words
 * are split from expressions and sorted. The data are partial objects cast to the full types, so a
 * function that begins to read another field finds undefined here.
 */
import { expect, test } from 'vitest';
import type { SavedLine, SavedWord } from '../../../src/saved';
import type { LineAnnotations } from '../../../src/text/annotation';
import { episodeNumberOf } from '../items';
import { lineCategories, savedListRows, savedRowKey } from './lines/lineOrder';
import { savedAgoLabel } from './savedTexts';
import { chooseWords } from './words/wordOrder';
import { wordPoints } from './words/wordPoints';

/** What was found in each line or sentence: expressions with their kinds. */
const found = (
  hits: Record<string, readonly (readonly [text: string, cat: string, to?: string])[]>,
) =>
  ({
    colors: {},
    byId: new Map(
      Object.entries(hits).map(([id, ofLine]) => [
        id,
        { hits: ofLine.map(([text, cat, to = '']) => ({ text, cat, to, catShort: `${cat}!` })) },
      ]),
    ),
  }) as unknown as LineAnnotations;

test('lines stand under their episodes, and each counts once for a kind of expression', () => {
  const lines = ['#3 A', 'B', '#3 A'].map((title, id) => ({ id: `${id}`, title }) as SavedLine);
  expect(savedListRows(lines).map(savedRowKey)).toEqual(['h:#3 A', '0', '2', 'h:B', '1']);
  expect(['#3 A', 'B #3'].map(episodeNumberOf)).toEqual(['#3', undefined]);
  const analyses = found({
    0: [
      ['ねん', 'kansai'],
      ['ええ', 'kansai'],
    ],
    2: [
      ['とく', 'short'],
      ['ねん', 'kansai'],
    ],
  });
  expect(lineCategories(lines, analyses)).toEqual([
    { id: 'kansai', label: 'kansai!', count: 2 },
    { id: 'short', label: 'short!', count: 1 },
  ]);
});

test('an episode tells the days since its latest line, whatever other devices wrote', () => {
  // 'soon' parses to NaN, which savedAgoLabel turns into 0; otherwise Math.max would give NaN for
  // the whole episode.
  const lines = ['soon', '2025-01-01T12:00:00Z'].map((savedAt) => ({ savedAt }) as SavedLine);
  expect(savedAgoLabel(lines, Date.UTC(2026, 0, 1, 12))).toBe('365 天前');
});

test('words are told from expressions, and sorted by how they sound', () => {
  const words: readonly SavedWord[] = [
    { id: 'a', lemma: '考える', reading: 'かんがえる', savedAt: '' },
    { id: 'b', lemma: 'とく', reading: 'ておく', savedAt: '' },
    { id: 'c', lemma: 'あみ', reading: '', savedAt: '' },
    { id: 'd', lemma: '写真', reading: 'しゃしん', savedAt: '' },
    // From another machine, without its sentence.
    { id: 'e', lemma: 'てた', reading: 'ていた', pos: '口语缩约', savedAt: '' },
  ];
  // The hit for a is not its own lemma, and e has no entry at all; the expectations still put a
  // among the words and e among the expressions.
  const points = wordPoints(
    words,
    found({
      a: [['とく', 'short']],
      b: [['とく', 'short', 'ておく']],
      d: [['写真', 'particle', '写真を']],
    }),
  );
  const ids = (filter: 'all' | 'word' | 'point', order: 'time' | 'kana') =>
    chooseWords(words, points, { filter, order }).map(({ id }) => id);
  // By sound, あみ comes before かんがえる, しゃしん, ていた and ておく, so c leads although its reading is empty,
  // and e stands before b.
  expect([ids('point', 'time'), ids('word', 'time'), ids('all', 'kana')]).toEqual([
    ['b', 'e'],
    ['a', 'c', 'd'],
    ['c', 'a', 'd', 'e', 'b'],
  ]);
});

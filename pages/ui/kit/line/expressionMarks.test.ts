/*
 * Checks how the expressions found in a line turn into marks per block: which one gives category
 * and number where they overlap, how tooltips add up, and where numbering ends. Lines are built by
 * hand, one block per character, so block indices equal text offsets.
 */
import { expect, test } from 'vitest';
import type { RuleHit } from '../../../../src/text/rules';
import type { RubyBlock } from '../../../../src/text/words';
import { expressionNumber, hitsByBlock } from './expressionMarks';

const blocks = (text: string): RubyBlock[] =>
  [...text].map((top, start) => ({
    kind: 'kana',
    top,
    bottom: null,
    start,
    end: start + 1,
    word: start,
  }));

const hit = (text: string, start: number, change: Partial<RuleHit> = {}) =>
  ({
    text,
    start,
    end: start + text.length,
    groupKey: text,
    cat: 'kansai',
    catLabel: '关西',
    to: 'のだ',
    toLabel: '相当于',
    written: null,
    mean: '强调',
    noted: true,
    ...change,
  }) as RuleHit;

test('an expression marks its blocks and is numbered on the last of them', () => {
  // The two expressions share block 2, which keeps the category and number of the first but gets
  // both titles.
  const line = {
    text: 'えねんな',
    blocks: blocks('えねんな'),
    hits: [hit('ねん', 1), hit('んな', 2, { cat: 'casual', noted: false })],
  };
  // `noted` with `written: null` adds the remark that the written form is the same; the second,
  // not noted, ends after its head.
  const first = '【关西】ねん　相当于：のだ（书面语同）\n强调';
  const second = '【关西】んな　相当于：のだ';
  expect([...hitsByBlock(line)]).toEqual([
    [1, { cat: 'kansai', mark: '', text: 'ね', title: first }],
    [2, { cat: 'kansai', mark: '①', text: 'ん', title: `${first}\n\n${second}` }],
    [3, { cat: 'casual', mark: '②', text: 'な', title: second }],
  ]);
  // The group key is the expression's text here, so only the second one's blocks remain.
  expect([...hitsByBlock(line, 'んな').keys()]).toEqual([2, 3]);
});

test('only ten expressions of a line have a number', () => {
  const text = 'あいうえおかきくけこさ';
  const hits = [...text].map((letter, index) => hit(letter, index));
  const marks = [...hitsByBlock({ text, blocks: blocks(text), hits }).values()];
  // Eleven letters are marked; the eleventh has an empty mark and adds nothing to the joined text.
  expect(marks.map(({ mark }) => mark).join('')).toBe('①②③④⑤⑥⑦⑧⑨⑩');
});

test('numbers go on after the last circle', () => {
  // Index 20 lies past the twenty circles and falls back to plain digits, counted from 1.
  expect([0, 19, 20].map(expressionNumber)).toEqual(['①', '⑳', '21']);
});

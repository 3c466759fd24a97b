/*
 * Checks how a line is spelled out as it is read: blanks between words but not before particles or
 * closing marks, and a new run where a casual expression begins. A small notation stands in for
 * the full analysis, with just the fields that the code under test uses.
 */
import { expect, test } from 'vitest';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { isReadOtherwise, readingRuns } from './lineInKana';

/** Words as `reading/written`, particles after a "+", expressions in brackets. */
function lineOf(words: string): CueAnalysis {
  let at = 0;
  const parts = words.split(' ').map((part, word) => {
    const [top = '', bottom = null] = part.replace(/[+[\]]/g, '').split('/');
    const start = at;
    // Offsets count the written form, not the reading: "ねこ/猫" moves on by 1.
    at += (bottom ?? top).length;
    const kind = /[、。「」]/.test(top) ? 'punct' : bottom ? 'kanji' : 'kana';
    return { part, block: { kind, top, bottom, start, end: at, word } };
  });
  const hits = parts
    .filter(({ part }) => part.startsWith('['))
    .map(({ block }) => ({ start: block.start, end: block.end, cat: 'casual' }));
  return {
    blocks: parts.map(({ block }) => block),
    words: parts.map(({ part }) => ({ pos: part.startsWith('+') ? '助詞' : '名詞' })),
    hits,
  } as unknown as CueAnalysis;
}

test.each([
  ['ねこ/猫 +が いる 、 ほんとう/本当', 'ねこが いる、 ほんとう'],
  ['「 ねこ 」 +と [いう]', '「ねこ」と |いう'],
])('reads %s', (words, read) => {
  // A "|" shows where a run with a category starts; the blank before it belongs to the run before.
  expect(
    readingRuns(lineOf(words))
      .map(({ text, cat }) => (cat ? `|${text}` : text))
      .join(''),
  ).toBe(read);
});

test('kana reads as it is written', () => {
  // Blanks and line breaks do not count as a difference.
  expect(isReadOtherwise(lineOf('ねこ +が'), 'ねこ\nが')).toBe(false);
  expect(isReadOtherwise(lineOf('ねこ/猫 +が'), '猫が')).toBe(true);
});

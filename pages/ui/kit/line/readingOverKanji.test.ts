/*
 * Checks which rows a word gets for each choice of readings and kanji, and how an expression is
 * found within a reading.
 */
import { expect, test } from 'vitest';
import type { RubyBlock } from '../../../../src/text/words';
import { splitAtMark } from './expressionMarks';
import { rowsOfBlock } from './readingOverKanji';

const kanji = { kind: 'kanji', top: 'うみ', bottom: '海' } as RubyBlock;
const katakana = { kind: 'katakana-en', top: 'カフェ', bottom: 'café' } as RubyBlock;
/**
 * Without a `bottom` the reading stands alone and unruled, whatever is switched on.
 */
const kana = { kind: 'kana', top: 'ねえ', bottom: null } as RubyBlock;

test.each([
  { furigana: true, kanji: true, shown: ['うみ_/海', 'カフェ_/café', 'ねえ'] },
  { furigana: false, kanji: true, shown: ['海', 'カフェ_/café', 'ねえ'] },
  { furigana: true, kanji: false, shown: ['うみ_', 'カフェ_', 'ねえ'] },
])('with $furigana readings and $kanji kanji', ({ shown, ...sentence }) => {
  const rows = [kanji, katakana, kana].map((block) => {
    const { upper, lower, isRuled } = rowsOfBlock(block, sentence);
    // Writes the rows as one string, `_` for the rule and `/` before the lower row: うみ ruled over
    // 海 gives うみ_/海.
    return upper + (isRuled ? '_' : '') + (lower ? `/${lower}` : '');
  });
  expect(rows).toEqual(shown);
});

test('an expression is marked where the reading shows it, else on the whole word', () => {
  expect(splitAtMark('かんがえとく', 'とく')).toEqual({
    before: 'かんがえ',
    marked: 'とく',
    after: '',
  });
  expect(splitAtMark('すげえ', '凄え')).toEqual({ before: '', marked: 'すげえ', after: '' });
});

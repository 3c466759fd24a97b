/*
 * Checks the reading given for a word's dictionary form, with an entry and without.
 */
import { expect, test } from 'vitest';
import { lookupReadingOf } from './lookupReading';

const entry = {
  kanji: ['人'],
  kana: ['ひと', 'にん'],
  pos: ['n'],
  senses: [['person']],
  common: true,
};

/**
 * Both forms match うそ equally well, so their order decides: hiragana is put first for 嘘, while ウソ
 * keeps the entry's order.
 */
const lie = { ...entry, kanji: ['嘘'], kana: ['ウソ', 'うそ'] };

// Without an entry, 走っ read はしっ loses its っ and takes る from 走る: はしる.
test.each([
  { surface: '人', lemma: '人', reading: 'ニン', entry, expected: 'にん' },
  { surface: '人', lemma: '人', reading: 'ひと', expected: 'ひと' },
  { surface: '走っ', lemma: '走る', reading: 'はしっ', expected: 'はしる' },
  {
    surface: '空気読め',
    lemma: '空気が読める',
    reading: 'くうきがよめ',
    expected: 'くうきがよめる',
  },
  { surface: '出て来', lemma: '出て来る', reading: 'でてこ', expected: 'でてくる' },
  { surface: '嘘', lemma: '嘘', reading: 'うそ', entry: lie, expected: 'うそ' },
  { surface: 'ウソ', lemma: 'ウソ', reading: 'うそ', entry: lie, expected: 'ウソ' },
  { surface: 'ひと', lemma: 'ひと', reading: 'ひと', expected: '' },
])('looks up $surface as "$expected"', ({ expected, entry: found, ...word }) => {
  expect(lookupReadingOf(word, found)).toBe(expected);
});

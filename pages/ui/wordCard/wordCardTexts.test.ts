/*
 * Checks that a card awaiting a translation holds back its dictionary senses until the translation
 * is known to be unavailable.
 */
import { expect, test } from 'vitest';
import type { WordCardData } from '../stores/study';
import { wordCardTexts } from './wordCardTexts';

/**
 * Awaits a translation with neither a result nor a refusal yet, which is the first state; the
 * other rows add one field each.
 */
const cat: WordCardData = {
  lemma: 'cat',
  reading: '/kæt/',
  pos: '',
  lang: 'en',
  entry: { kanji: ['cat'], kana: [], pos: [], senses: [['n. 猫']], common: true },
  error: null,
  zh: [],
  hits: [],
  colors: {},
  saved: false,
  awaitsTranslation: true,
};

test.each([
  { state: 'still asked for', card: cat, senses: [], isTranslating: true },
  { state: 'there', card: { ...cat, fallback: { text: 'Katze' } }, senses: [] },
  { state: 'not to be had', card: { ...cat, untranslated: '机翻关着' }, senses: ['n. 猫'] },
])(
  'Chinese senses give way to a translation that is $state',
  ({ card, senses, isTranslating = false }) => {
    expect(wordCardTexts(card)).toMatchObject({ senses, isTranslating, isUnknown: false });
  },
);

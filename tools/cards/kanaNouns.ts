/*
 * Picks at most 3,000 nouns, in dictionary order, from the entries marked common that have a kanji
 * form.
 */
import type { RawJmdictEntry } from '../../src/text/lookup/jmdict';

const COMMON = 3000;

/**
 * Judges by the first reading and first part of speech.
 */
const isKanaNoun = ([kanji, [kana = ''], pos, , common]: RawJmdictEntry) =>
  common === 1 &&
  kanji.length > 0 &&
  /^[ぁ-ん]{2,7}$/.test(kana) &&
  /^(?:n|adj-na)$/.test(pos[0] ?? '');

/** Common nouns that children's books have in kana. */
export const commonKanaNouns = (dictionary: readonly RawJmdictEntry[]) =>
  dictionary.filter(isKanaNoun).slice(0, COMMON);

import { lazy } from '../../../../../src/state/lazy';
import { pinyinTable } from './pinyinTable.generated';

/** Each line of the table is a syllable with the characters that are read so. */
const readings = lazy(() => {
  const found = new Map<string, string[]>();
  for (const [, syllable = '', characters = ''] of pinyinTable.matchAll(/^([a-z]+)(.+)$/gm)) {
    for (const character of characters) {
      const known = found.get(character);
      if (known) known.push(syllable);
      else found.set(character, [syllable]);
    }
  }
  return found;
});

/** The readings of a Chinese character without tones, the main one first. The letter ü is a v. */
export function pinyinOf(character: string): readonly string[] {
  return readings().get(character) ?? [];
}

/** Keyboards have no ü: people type v, u or yu for it, and some type v where pinyin has a u. */
export function pinyinUVariants(syllable: string): readonly string[] {
  const [, start = '', vowel, end = ''] = syllable.match(/^([nljqxy])(v|u)(.*)$/) ?? [];
  if (!vowel) return [syllable];
  const isSpelledU = /[jqxy]/.test(start);
  if (!isSpelledU && vowel === 'u') return [syllable];
  const ways = isSpelledU ? ['u', 'v', 'ü'] : ['v', 'u', 'yu', 'ü'];
  return ways.map((way) => start + way + end);
}

/** Every text that has one choice of each list, in their order; at most `most` of them. */
export const joinSyllables = (
  choices: readonly (readonly string[])[],
  most: number,
): readonly string[] =>
  choices.reduce<readonly string[]>(
    (starts, next) =>
      [...new Set(starts.flatMap((start) => next.map((end) => start + end)))].slice(0, most),
    [''],
  );

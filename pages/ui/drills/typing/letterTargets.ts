import type { RubyBlock } from '../../../../src/text/words';
import type { TargetGroup } from '../../stores/study';
import { createKeyMatcher, type KeyEdge } from './keyMatcher';
import { isSoftOrHardSign, typingVariantsOf } from './spellings';
import type { DirectTarget } from './typingTarget';

let segmenter: Intl.Segmenter | undefined;

/** What people see as single characters. */
export function graphemesOf(text: string): readonly string[] {
  segmenter ??= new Intl.Segmenter();
  return Array.from(segmenter.segment(text.normalize('NFC')), ({ segment }) => segment);
}

/** The ways to type each unit. Russian soft and hard signs may be left out. */
export function letterEdges(units: readonly string[]): readonly (readonly KeyEdge[])[] {
  return units.map((unit, index) => {
    const ends = [index + 1];
    while (isSoftOrHardSign(units[ends.at(-1) ?? 0])) ends.push((ends.at(-1) ?? 0) + 1);
    return typingVariantsOf(unit).flatMap((keys) => ends.map((to) => ({ to, keys })));
  });
}

/** A letter of a foreign script that no key gives would keep the learner on this line for ever. */
const isTypable = (character: string): boolean =>
  /[\p{L}\p{N}]/u.test(character) &&
  typingVariantsOf(character).some((keys) => /^[a-z\d]+$/i.test(keys));

/** Languages that are typed letter by letter. */
export function buildLetterTargets(blocks: readonly RubyBlock[]): DirectTarget {
  const units: string[] = [];
  const groups = blocks.flatMap(({ top, kind }, block): TargetGroup[] => {
    const chars = graphemesOf(top.replaceAll('\n', ' ')).map((ch) => {
      const letter = ch.toLowerCase();
      const typable = isTypable(letter);
      if (typable) units.push(letter);
      return { ch, typable, unit: typable ? units.length - 1 : -1 };
    });
    return chars.length > 0 ? [{ chars, hint: null, underline: false, block, kind }] : [];
  });
  const matcher = createKeyMatcher(letterEdges(units), units.length);
  return { groups, units, kana: units.join(''), mode: 'direct', matcher };
}

import { lazy } from '../../../../src/state/lazy';
import type { RubyBlock } from '../../../../src/text/words';
import type { TargetGroup } from '../../stores/study';
import type { Reading } from './english/reading';
import { createKeyMatcher, type KeyEdge } from './keyMatcher';
import { isSoftOrHardSign, typingVariantsOf } from './letterKeys';
import { type DirectTarget, directTarget } from './typingTarget';

const segmenter = lazy(() => new Intl.Segmenter());

/** What people see as single characters. */
export function graphemesOf(text: string): readonly string[] {
  return Array.from(segmenter().segment(text.normalize('NFC')), ({ segment }) => segment);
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

/** Languages that are typed letter by letter. `readingsOf` knows what may be written out. */
export function buildLetterTargets(
  blocks: readonly RubyBlock[],
  readingsOf: (text: string) => readonly Reading[] = () => [],
): DirectTarget {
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
  const edges = letterEdges(units).map((own) => [...own]);
  const chars = groups.flatMap((group) => group.chars);
  const unitAt = chars.flatMap(({ ch, unit }) => Array.from({ length: ch.length }, () => unit));
  for (const { start, end, keys } of readingsOf(chars.map(({ ch }) => ch).join(''))) {
    edges[unitAt[start] ?? -1]?.push({ to: (unitAt[end - 1] ?? -1) + 1, keys });
  }
  const matcher = createKeyMatcher(edges, units.length);
  return directTarget({ groups, units, matcher });
}

/*
 * Turns ruby blocks into the units of kana that a learner types and the groups of characters that
 * are shown, where each character points to its unit by index. The blocks are gone through in
 * order, and charsOf adds to the shared list of units while it maps the characters, so the indexes
 * depend on that order. Characters that cannot be typed get unit -1 and add nothing to the list.
 */
import { foldKana, splitKana } from '../../../../../src/text/foldKana';
import { katakanaToHiragana } from '../../../../../src/text/kana';
import type { RubyBlock } from '../../../../../src/text/words';
import type { TargetChar, TargetGroup } from '../../../stores/study';
import type { KanaTarget } from '../typingTarget';
import { isTypedKana } from './romajiKeys';

const SMALL_KANA = /^[ぁぃぅぇぉゃゅょゎ]$/;

const isKatakanaBlock = ({ kind }: RubyBlock) => kind === 'katakana' || kind === 'katakana-en';

function hintOf(block: RubyBlock): string | null {
  return block.kind === 'kanji' || isKatakanaBlock(block) ? block.bottom : null;
}

/** Kanji are typed by their reading, katakana as hiragana. All else is shown only. */
export function buildKanaTargets(blocks: readonly RubyBlock[]): KanaTarget {
  const units: string[] = [];

  function charsOf(block: RubyBlock): readonly TargetChar[] {
    const firstUnit = units.length;
    return splitKana(block.top).map((shown) => {
      const ch = shown === '\n' ? ' ' : shown;
      // Captions of television have half-width ones: ﾃﾚﾋﾞ.
      const read = foldKana(ch);
      const kana = isKatakanaBlock(block) ? katakanaToHiragana(read) : read;
      // A letter that no key gives would keep the learner on this line for ever.
      if (!isTypedKana(kana)) return { ch, typable: false, unit: -1 };
      const last = units.at(-1) ?? '';
      // For きゃ, き is pushed first and ゃ then turns that unit into きゃ, so both characters have the
      // same index. A small kana that forms no known pair, or comes before any unit of its block,
      // gets its own unit.
      const joins = SMALL_KANA.test(kana) && units.length > firstUnit && isTypedKana(last + kana);
      if (joins) units[units.length - 1] = last + kana;
      else units.push(kana);
      return { ch, typable: true, unit: units.length - 1, ...(kana !== ch && { kana }) };
    });
  }

  const groups = blocks.flatMap((block, index): TargetGroup[] => {
    const chars = charsOf(block);
    const hint = hintOf(block);
    const underline = block.kind === 'kanji' && hint !== null;
    return chars.length > 0 ? [{ chars, hint, underline, block: index, kind: block.kind }] : [];
  });
  return { groups, units, kana: units.join('') };
}

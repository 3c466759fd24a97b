import { isChinese, isJapanese } from '../../../../src/settings/langPacks';
import type { RubyBlock } from '../../../../src/text/words';
import { buildKanaTargets } from './kanaTargets';
import { buildLetterTargets } from './letterTargets';
import { type TypingTarget, withGaps } from './typingTarget';

/** What is to be typed of a line in the study language `lang`. */
export function typingTargetFor(lang: string, blocks: readonly RubyBlock[]): TypingTarget {
  if (isJapanese(lang)) return buildKanaTargets(blocks);
  // No single key gives a Chinese character, so there is nothing to type without its pinyin.
  if (isChinese(lang)) return buildLetterTargets([]);
  const target = buildLetterTargets(blocks);
  // Thai has blanks between sentences only.
  return lang === 'th' ? target : withGaps(target);
}

/*
 * Picks the builder for a line's typing target by its study language. A text goes straight to that
 * choice. Any other line goes to `withAsides` together with the choice as a callback, so the
 * builder sees the blocks that the callback is given.
 */
import { isChinese, isJapanese } from '../../../../src/settings/languagesToStudy';
import type { RubyBlock } from '../../../../src/text/words';
import { buildArabicTargets } from './arabic/arabicTargets';
import { buildChineseTargets } from './chinese/chineseTargets';
import { englishReadings } from './english/englishReadings';
import { buildDevanagariTargets } from './hindi/devanagariTargets';
import { buildKanaTargets } from './japanese/kanaTargets';
import { buildLetterTargets } from './letterTargets';
import { withAsides } from './namesAndNoisesNotTyped';
import { buildThaiTargets } from './thai/thaiTargets';
import { withGaps } from './typedBlanks';
import type { TypingTarget } from './typingTarget';

function buildTargets(lang: string, blocks: readonly RubyBlock[]): TypingTarget {
  // The order counts: Japanese, Chinese and Thai return their target as it was built, and only the
  // branches further down pass it through `withGaps`.
  if (isJapanese(lang)) return buildKanaTargets(blocks);
  if (isChinese(lang)) return buildChineseTargets(blocks);
  // Thai has blanks between sentences only.
  if (lang === 'th') return buildThaiTargets(blocks);
  if (lang === 'ar') return withGaps(buildArabicTargets(blocks));
  if (lang === 'hi') return withGaps(buildDevanagariTargets(blocks));
  // Languages without a branch of their own end here. Only English brings readings along; the
  // others pass undefined.
  return withGaps(buildLetterTargets(blocks, lang === 'en' ? englishReadings : undefined));
}

/** What is to be typed of a line in the study language `lang`. Voices read all of a text aloud. */
export const typingTargetFor = (
  lang: string,
  blocks: readonly RubyBlock[],
  isText = false,
): TypingTarget =>
  isText ? buildTargets(lang, blocks) : withAsides(blocks, (said) => buildTargets(lang, said));

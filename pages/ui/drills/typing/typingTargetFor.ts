import { isJapanese } from '../../../../src/settings/langPacks';
import type { RubyBlock } from '../../../../src/text/words';
import { buildKanaTargets } from './kanaTargets';
import { buildLetterTargets } from './letterTargets';
import { type TypingTarget, withGaps } from './typingTarget';

/** What is to be typed of a line in the study language `lang`. */
export const typingTargetFor = (lang: string, blocks: readonly RubyBlock[]): TypingTarget =>
  isJapanese(lang) ? buildKanaTargets(blocks) : withGaps(buildLetterTargets(blocks));

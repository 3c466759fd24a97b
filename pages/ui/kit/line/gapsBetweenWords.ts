// Before which words of a line there is a gap, and how wide it is where the script has no blanks.
import type { CSSProperties } from 'react';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import type { RubyBlock } from '../../../../src/text/words';
import { isBlankText, unitGroups } from './lineBreaks';

/** In Japanese lines that are studied, read or typed word by word, also before particles. */
const GAP_IN_JAPANESE = '0.3em';

const RTL = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufeff]/;
const KANA = /[\u3040-\u30ff]/;

export function textGapStyle(blocks: readonly Pick<RubyBlock, 'top' | 'bottom'>[]): {
  readonly gap: 'ja' | 'space' | 'tight';
  readonly rtl: boolean;
} {
  const text = blocks.map(({ top }) => top).join('');
  const isJapanese = blocks.some(({ bottom }) => bottom) || KANA.test(text);
  const gap = isJapanese ? 'ja' : blocks.some(({ top }) => isBlankText(top)) ? 'space' : 'tight';
  return { gap, rtl: RTL.test(text) };
}

/** Tells the stylesheet of a line how wide its gaps are. */
export const gapStyle = (gap: ReturnType<typeof textGapStyle>['gap']): CSSProperties =>
  ({ '--gap-between-words': gap === 'ja' ? GAP_IN_JAPANESE : '0px' }) as CSSProperties;

const isParticle = ({ words }: CueAnalysis, { word }: RubyBlock) =>
  words[word]?.pos.startsWith('助') === true;

/**
 * The blocks before which a Japanese line in kana alone has a blank, as in transcripts and lists:
 * particles stand with their word there. Other scripts bring their own blanks.
 */
export function blocksAfterBlank(line: CueAnalysis): ReadonlySet<RubyBlock> {
  if (textGapStyle(line.blocks).gap !== 'ja') return new Set();
  const starts = unitGroups(line).flatMap(([first]) => line.blocks[first ?? -1] ?? []);
  return new Set(starts.slice(1).filter((block) => !isParticle(line, block)));
}

/*
 * Builds the analysis of a sample line from a short notation, with empty lists for what a sample
 * does not need unless `found` brings it.
 */
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { blockText, blockWeight } from '../../../../src/text/plainWords';
import type { RubyBlock } from '../../../../src/text/words';

/** A line to look at. Blanks stand between its words; those with kanji are `reading/written`. */
export function sampleLine(
  words: string,
  found: Partial<Pick<CueAnalysis, 'hits' | 'groups'>> = {},
): CueAnalysis {
  let end = 0;
  const blocks = words.split(' ').map((word, index): RubyBlock => {
    const [top = '', bottom = null] = word.split('/');
    const block = { kind: bottom ? 'kanji' : 'kana', top, bottom, word: index } as const;
    const start = end;
    // Places are counted in the written form, without readings or blanks: `わたし/私 は` gives 0 to 1
    // and 1 to 2.
    end += (bottom ?? top).length;
    return { ...block, start, end };
  });
  return {
    text: blocks.map(blockText).join(''),
    blocks,
    weights: blocks.map(blockWeight),
    ...{ words: [], hits: [], subtext: [], styles: [], tokens: [] },
    ...found,
  };
}

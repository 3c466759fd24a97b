import { useMemo } from 'react';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { groupBlockUnits, hitsByBlock, isBlankText, textGapStyle } from '../../kit';

/** How the words of a line stand together, and which of them have marks: `only`, or all. */
export const useLineUnits = (analysis: CueAnalysis, only: string | undefined) =>
  useMemo(() => {
    const marks = hitsByBlock(analysis, only);
    const units = groupBlockUnits(analysis, (block) => marks.has(block)).map((blocks) => {
      // A blank at the end of a unit is where the line may wrap.
      const isBlankAfter = isBlankText(analysis.blocks[blocks.at(-1) ?? 0]?.top ?? '');
      return {
        first: blocks[0],
        blocks: isBlankAfter ? blocks.slice(0, -1) : blocks,
        isBlankAfter,
      };
    });
    return { marks, units, ...textGapStyle(analysis.blocks) };
  }, [analysis, only]);

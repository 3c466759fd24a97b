/*
 * Draws one analysed line as units of words, each word with its top text and, where there is one,
 * its bottom text beneath. The hits are first indexed by block, so each word can look up its own
 * mark. A word with a mark is cut into the text before it, the marked text and the text after it,
 * and only the marked part gets the dotted line in its category's color.
 */
import { useMemo } from 'react';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { categoryColors, currentRules } from '../../../../src/text/rules';
import { dottedLine, hitsByBlock, isBlankText, splitAtMark, unitGroups } from '../../kit';
import styles from './CardLine.module.css';

/** A line word by word, with its readings above and its written forms below. */
export function CardLine({
  analysis,
  noted,
}: {
  readonly analysis: CueAnalysis;
  /** The number of the expression that is explained on the card. */
  readonly noted?: string | undefined;
}) {
  const marks = useMemo(() => hitsByBlock(analysis), [analysis]);
  const colors = useMemo(() => categoryColors(currentRules()), []);
  return unitGroups(analysis).map((unit) => (
    <span key={unit[0]} className={styles.unit}>
      {unit.map((index) => {
        const block = analysis.blocks[index];
        // A block with a blank top draws nothing at all, not even its bottom text.
        if (!block || isBlankText(block.top)) return null;
        const mark = marks.get(index);
        // Without a mark the cut is made with an empty text, but its result isn't used then: the
        // branch below draws the top whole.
        const { before, marked, after } = splitAtMark(block.top, mark?.text ?? '');
        // The rule ties a word to its bottom text, so the unmarked pieces go without it where
        // there is none.
        const rule = block.bottom ? styles.ruled : undefined;
        return (
          <span key={index} className={styles.word}>
            <span className={styles.upper}>
              {mark ? (
                <>
                  {before && <span className={rule}>{before}</span>}
                  <span style={dottedLine('rule', colors[mark.cat])}>
                    {marked}
                    {mark.mark === noted && <sup>{noted}</sup>}
                  </span>
                  {after && <span className={rule}>{after}</span>}
                </>
              ) : (
                <span className={rule}>{block.top}</span>
              )}
            </span>
            {block.bottom && <span className={styles.lower}>{block.bottom}</span>}
          </span>
        );
      })}
    </span>
  ));
}

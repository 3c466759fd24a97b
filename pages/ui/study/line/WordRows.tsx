import { useMemo } from 'react';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import {
  groupBlockUnits,
  hitsByBlock,
  preventButtonFocus,
  studyLangProps,
  useStudyLang,
} from '../../kit';
import type { CardRect, StudyDisplay } from '../../stores/study';
import { rowsOfBlock, splitAtMark } from './blockRows';
import styles from './WordRows.module.css';

interface WordRowsProps {
  readonly analysis: CueAnalysis;
  readonly display: Pick<StudyDisplay, 'sentence' | 'colors'>;
  /** The block that is being said: those after it are still to come. */
  readonly lit?: number;
  /** Marks this expression only. */
  readonly only?: string;
  /** Written forms stand joined under the words that belong together. */
  readonly hasTails?: boolean;
  readonly onWord?: (block: number, rect: CardRect) => void;
}

/** A line in lists and cards: smaller than the studied one, and without its box. */
export function WordRows({
  analysis,
  display: { sentence, colors },
  lit = -1,
  only,
  hasTails,
  onWord,
}: WordRowsProps) {
  const studyLang = useStudyLang();
  const marks = useMemo(() => hitsByBlock(analysis, only), [analysis, only]);
  const units = useMemo(
    () => groupBlockUnits(analysis, (block) => marks.has(block)),
    [analysis, marks],
  );
  const rowsAt = (index: number) => {
    const block = analysis.blocks[index];
    return block && rowsOfBlock(block, sentence);
  };

  function renderBlock(index: number) {
    const mark = sentence.colloquial ? marks.get(index) : undefined;
    const text = rowsAt(index)?.upper ?? '';
    const { before, marked, after } = splitAtMark(text, mark?.text ?? '');
    const content = mark ? (
      <>
        {before}
        <span className={styles.marked} style={{ textDecorationColor: colors[mark.cat] }}>
          {marked}
        </span>
        {mark.mark && <sup>{mark.mark}</sup>}
        {after}
      </>
    ) : (
      text
    );
    const common = { title: mark?.title, 'data-coming': (lit >= 0 && index > lit) || undefined };
    const isSilent = analysis.blocks[index]?.kind === 'punct';
    return isSilent || !onWord ? (
      <span key={index} {...common}>
        {content}
      </span>
    ) : (
      <button
        key={index}
        type="button"
        {...common}
        onMouseDown={preventButtonFocus}
        onClick={({ currentTarget }) => onWord(index, currentTarget.getBoundingClientRect())}
      >
        {content}
      </button>
    );
  }

  return (
    <div {...studyLangProps(studyLang)} className={styles.line}>
      {units.map((unit) => {
        const lower = unit.map((index) => rowsAt(index)?.lower ?? '');
        return (
          <span key={unit[0]} className={styles.unit}>
            <span>{unit.map(renderBlock)}</span>
            <span className={styles.lower}>{hasTails ? lower.join('') : lower.find(Boolean)}</span>
          </span>
        );
      })}
    </div>
  );
}

import { useMemo } from 'react';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import {
  groupBlockUnits,
  hitsByBlock,
  isBlankText,
  preventButtonFocus,
  studyLangProps,
  textGapStyle,
  useStudyLang,
  useUiLang,
} from '../../kit';
import type { CardRect, StudyDisplay } from '../../stores/study';
import { rowsOfBlock, splitAtMark } from './blockRows';
import { lookUpLabel } from './lookUpLabel';
import styles from './WordRows.module.css';

interface WordRowsProps {
  readonly analysis: CueAnalysis;
  readonly display: Pick<StudyDisplay, 'sentence' | 'colors'>;
  /** The block that is being said: those after it are still to come. */
  readonly lit?: number;
  /** The block whose word card is open. */
  readonly opened?: number;
  /** The language of the line; the one in force by default. */
  readonly lang?: string;
  /** Marks this expression only. */
  readonly only?: string;
  /** All words have their written forms below, also those that belong to the word before. */
  readonly hasTails?: boolean;
  readonly onWord?: (block: number, rect: CardRect) => void;
}

/** A line in lists and cards: smaller than the studied one, and without its box. */
export function WordRows({
  analysis,
  display: { sentence, colors },
  lit = -1,
  opened = -1,
  lang,
  only,
  hasTails,
  onWord,
}: WordRowsProps) {
  useUiLang();
  const studyLang = useStudyLang();
  const marks = useMemo(() => hitsByBlock(analysis, only), [analysis, only]);
  const units = useMemo(
    () => groupBlockUnits(analysis, (block) => marks.has(block)),
    [analysis, marks],
  );
  const { gap, rtl } = useMemo(() => textGapStyle(analysis.blocks), [analysis]);
  const rowsAt = (index: number) => {
    const block = analysis.blocks[index];
    return block && rowsOfBlock(block, sentence);
  };

  function renderBlock(index: number, lower: string | null) {
    const mark = sentence.colloquial ? marks.get(index) : undefined;
    const { upper = '', isRuled = false } = rowsAt(index) ?? {};
    const { before, marked, after } = splitAtMark(upper, mark?.text ?? '');
    const rule = isRuled ? styles.ruled : undefined;
    const content = (
      <>
        {mark ? (
          <>
            {before && <span className={rule}>{before}</span>}
            <span className={styles.marked} style={{ textDecorationColor: colors[mark.cat] }}>
              {marked}
            </span>
            {mark.mark && <sup>{mark.mark}</sup>}
            {after && <span className={rule}>{after}</span>}
          </>
        ) : (
          <span className={rule}>{upper}</span>
        )}
        {lower && <span className={styles.lower}>{lower}</span>}
      </>
    );
    const isSilent = analysis.blocks[index]?.kind === 'punct';
    const common = {
      title: mark?.title,
      'data-coming': (lit >= 0 && index > lit) || undefined,
      'data-block': isSilent ? undefined : index,
    };
    return isSilent || !onWord ? (
      <span key={index} {...common}>
        {content}
      </span>
    ) : (
      <button
        key={index}
        type="button"
        {...common}
        aria-label={lookUpLabel(wordAt(index))}
        aria-expanded={opened === index}
        onMouseDown={preventButtonFocus}
        onClick={({ currentTarget }) => onWord(index, currentTarget.getBoundingClientRect())}
      >
        {content}
      </button>
    );
  }

  function wordAt(index: number): string {
    const block = analysis.blocks[index];
    return block?.bottom ?? block?.top ?? '';
  }

  return (
    <div
      {...studyLangProps(lang ?? studyLang)}
      dir={rtl ? 'rtl' : 'ltr'}
      data-gap={gap}
      className={styles.line}
    >
      {units.map((unit) => {
        // A blank at the end of a unit is where the line may wrap.
        const isBlankAfter = isBlankText(analysis.blocks[unit.at(-1) ?? 0]?.top ?? '');
        const shown = isBlankAfter ? unit.slice(0, -1) : unit;
        const written = shown.find((index) => rowsAt(index)?.lower);
        return [
          <span key={unit[0]} className={styles.unit}>
            {shown.map((index) =>
              renderBlock(
                index,
                hasTails || index === written ? (rowsAt(index)?.lower ?? null) : null,
              ),
            )}
          </span>,
          isBlankAfter && ' ',
        ];
      })}
    </div>
  );
}

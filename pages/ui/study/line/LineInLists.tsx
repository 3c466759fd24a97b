import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import {
  dottedLine,
  gapStyle,
  preventButtonFocus,
  rowsOfBlock,
  splitAtMark,
  studyLangProps,
  useStudyLang,
  useUiLang,
} from '../../kit';
import type { CardRect, StudyDisplay } from '../../stores/study';
import styles from './LineInLists.module.css';
import { lookUpLabel } from './lookUpLabel';
import { useLineUnits } from './useLineUnits';

interface LineInListsProps {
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
export function LineInLists({
  analysis,
  display: { sentence, colors },
  lit = -1,
  opened = -1,
  lang,
  only,
  hasTails,
  onWord,
}: LineInListsProps) {
  useUiLang();
  const studyLang = useStudyLang();
  const { marks, units, gap, rtl } = useLineUnits(analysis, only);
  const rowsAt = (index: number) => {
    const block = analysis.blocks[index];
    return block && rowsOfBlock(block, sentence);
  };

  function renderBlock(index: number, lower: string | null) {
    const mark = sentence.colloquial ? marks.get(index) : undefined;
    const { upper: shown = '', isRuled = false } = rowsAt(index) ?? {};
    // Subtitles also break before a dash, which stays with the word before.
    const upper = shown.replaceAll('\n', ' ');
    const { before, marked, after } = splitAtMark(upper, mark?.text ?? '');
    const rule = isRuled ? styles.ruled : undefined;
    const content = (
      <>
        {mark ? (
          <>
            {before && <span className={rule}>{before}</span>}
            <span style={dottedLine('readings', colors[mark.cat])}>{marked}</span>
            {mark.mark && <sup>{mark.mark}</sup>}
            {after && <span className={rule}>{after}</span>}
          </>
        ) : (
          <span className={rule}>{upper}</span>
        )}
        {/* Its reading was heard already. */}
        {lower && (
          <span aria-hidden className={styles.lower}>
            {lower}
          </span>
        )}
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
      style={gapStyle(gap)}
      className={styles.line}
    >
      {units.map(({ first, blocks, isBlankAfter }) => {
        const written = blocks.find((index) => rowsAt(index)?.lower);
        return [
          <span key={first} className={styles.unit}>
            {blocks.map((index) =>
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

/*
 * Draws the line being studied as units of blocks, each block with an upper row and, where the
 * display reserves it, a lower one. StudiedLine takes marks and units from useLineUnits and phrase
 * groups from usePhraseGroups, then passes the groups and the lit block to useSpokenBox along with
 * the line's element. The same groups decide which blocks are flagged as spoken. MarkedText draws
 * the upper row with its rule or dots, and PlainLine gives a line without analysis the same row
 * layout.
 */
import { type ReactNode, useRef } from 'react';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import {
  type BlockMark,
  dottedLine,
  gapStyle,
  preventButtonFocus,
  rowsOfBlock,
  splitAtMark,
  studyLangProps,
  useStudyLang,
  useUiLang,
} from '../../kit';
import type { CardRect, LineDisplay } from '../../stores/study';
import { lookUpLabel } from './lookUpLabel';
import { usePhraseGroups } from './phraseGroups';
import styles from './StudiedLine.module.css';
import { useLineUnits } from './useLineUnits';
import { useSpokenBox } from './useSpokenBox';

interface StudiedLineProps {
  readonly analysis: CueAnalysis;
  readonly display: LineDisplay;
  /** The block that is being said; -1 for none. */
  readonly lit: number;
  /** The block whose word card is open. */
  readonly opened?: number;
  /** Marks this expression only. */
  readonly only?: string;
  /** Looks a word up. Without it the words are plain text. */
  readonly onWord?: (block: number, rect: CardRect) => void;
}

/** A line with its readings, its written forms and the marks of casual speech. */
export function StudiedLine({
  analysis,
  display,
  lit,
  opened = -1,
  only,
  onWord,
}: StudiedLineProps) {
  // Called only so that the line renders again when the interface language changes: lookUpLabel
  // leaves that to its caller.
  useUiLang();
  const studyLang = useStudyLang();
  const { blocks } = analysis;
  const { sentence, colors, reserve } = display;
  const isByWord = sentence.sense === false || sentence.sense === 'word';
  const phrases = usePhraseGroups(analysis, studyLang === 'zh-Hant');
  // The hook above runs in either mode, as hooks may not be called conditionally; word by word its
  // result is dropped here. Groups are also undefined while the phrases are still loading, and
  // then single blocks light up until they arrive.
  const groups = isByWord ? undefined : phrases;

  const { marks, units, gap, rtl } = useLineUnits(analysis, only);
  const line = useRef<HTMLDivElement>(null);
  useSpokenBox(line, { lit, groups, owner: analysis });

  // With groups 0, 0, 1, 1 and lit 2, blocks 2 and 3 are spoken; without groups only block 2 is. A
  // lit of -1 matches nothing.
  const isSpoken = (block: number) =>
    lit >= 0 && (groups ? groups[block] === groups[lit] : block === lit);

  function renderBlock(index: number): ReactNode {
    const block = blocks[index];
    if (!block) return null;
    const isSilent = block.kind === 'punct';
    const { upper, lower, isRuled } = rowsOfBlock(block, sentence);
    const mark = sentence.colloquial ? marks.get(index) : undefined;
    // The reserve decides about the lower row, not the block: a word whose lower is null still
    // gets an empty span, so that all blocks of the line have the same number of rows.
    const rows = (
      <>
        <span className={styles.upper}>
          <MarkedText text={upper} isRuled={isRuled} mark={mark} color={mark && colors[mark.cat]} />
        </span>
        {/* Its reading was heard already. */}
        {reserve.twoRows && (
          <span aria-hidden className={styles.lower}>
            {lower}
          </span>
        )}
      </>
    );
    // False turns into undefined so that React leaves the attribute out; a data attribute set to
    // false would be written as "false" and still match a selector for its presence. The opening
    // flag is for blocks whose whole text is a single opening bracket.
    const place = {
      title: mark?.title,
      'data-block': index,
      'data-spoken': isSpoken(index) || undefined,
      'data-opening': /^\p{Ps}$/u.test(block.top) || undefined,
      className: isSilent ? styles.punctuation : styles.word,
    };
    // Punctuation is never a button, and neither is a word when no onWord was given.
    if (isSilent || !onWord) {
      return (
        <span key={index} {...place}>
          {rows}
        </span>
      );
    }
    return (
      <button
        key={index}
        type="button"
        {...place}
        aria-label={lookUpLabel(block.bottom ?? block.top)}
        aria-expanded={opened === index}
        onMouseDown={preventButtonFocus}
        onClick={({ currentTarget }) => onWord(index, currentTarget.getBoundingClientRect())}
      >
        {rows}
      </button>
    );
  }

  return (
    <div
      ref={line}
      {...studyLangProps(studyLang)}
      dir={rtl ? 'rtl' : 'ltr'}
      style={gapStyle(gap)}
      data-rows={reserve.twoRows ? 2 : 1}
      className={styles.line}
    >
      <span data-box="" className={styles.spokenBox} />
      {units.map((unit) => [
        <span key={unit.first} data-unit="" className={styles.unit}>
          {unit.blocks.map(renderBlock)}
        </span>,
        unit.isBlankAfter && ' ',
      ])}
    </div>
  );
}

interface PlainLineProps extends Pick<StudiedLineProps, 'display'> {
  readonly text: string;
}

/** A line that is not analysed yet stands where its words will. */
export function PlainLine({ text, display }: PlainLineProps) {
  // The row count and the empty lower span follow the same reserve as in StudiedLine, so the text
  // need not shift when the analysed line takes its place.
  const studyLang = useStudyLang();
  return (
    <div
      {...studyLangProps(studyLang)}
      dir="auto"
      data-rows={display.reserve.twoRows ? 2 : 1}
      className={styles.line}
    >
      <span className={`${styles.word} ${styles.plain}`}>
        <span className={styles.upper}>{text}</span>
        {display.reserve.twoRows && <span className={styles.lower} />}
      </span>
    </div>
  );
}

interface MarkedTextProps {
  readonly text: string;
  /** A written form stands below, or would. */
  readonly isRuled: boolean;
  readonly mark: BlockMark | undefined;
  readonly color: string | undefined;
}

/** The rule under the expression turns into dots of its category. */
function MarkedText({ text, isRuled, mark, color }: MarkedTextProps) {
  // The rule goes on the parts around the expression, while the expression itself gets the dotted
  // line instead. Empty parts before or after it are left out.
  const rule = isRuled ? styles.ruled : '';
  if (!mark) return <span className={rule}>{text}</span>;
  const { before, marked, after } = splitAtMark(text, mark.text);
  return (
    <>
      {before && <span className={rule}>{before}</span>}
      <span style={dottedLine('rule', color)}>
        {marked}
        {mark.mark && <sup className={styles.footnote}>{mark.mark}</sup>}
      </span>
      {after && <span className={rule}>{after}</span>}
    </>
  );
}

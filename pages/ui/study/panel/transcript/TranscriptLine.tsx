/*
 * Draws one row of a script: a button that plays the line, and beside it one that opens its menu.
 * The row keeps no state: its parent says what is current, played, saved or open, and gets the
 * index back through onPlay and onMenu. The memo compares props by identity, so a row is spared
 * only while its callbacks, cue and analysis stay the same objects; a change of the colour context
 * redraws it too.
 */
import { memo, useContext } from 'react';
import { type Cue, cueSentence } from '../../../../../src/core/cue';
import type { CueAnalysis } from '../../../../../src/text/cueAnalysis';
import {
  ColoredReading,
  DOTS_PATH,
  Icon,
  IconButton,
  isReadOtherwise,
  numberOfLine,
  StudyText,
} from '../../../kit';
import { LineTime } from '../LineTime';
import { CategoryColorsContext } from '../useCategoryColor';
import styles from './TranscriptList.module.css';

interface TranscriptLineProps {
  readonly cue: Cue;
  /** Its place in the list, from 0 on. */
  readonly index: number;
  /**
   * While it is undefined or has no blocks, the row shows the cue's plain sentence.
   */
  readonly analysis: CueAnalysis | undefined;
  readonly isCurrent: boolean;
  readonly isPlayed: boolean;
  readonly isSaved: boolean;
  readonly isMenuOpen: boolean;
  /** The one row that Tab leads to. */
  readonly isTabStop: boolean;
  readonly onPlay: (index: number) => void;
  readonly onMenu: (index: number, opener: Element) => void;
}

/** A line of the script. Drawn again only for what changes in it. */
export const TranscriptLine = memo(function TranscriptLine(props: TranscriptLineProps) {
  const { cue, index, analysis, isCurrent, isPlayed, isSaved, isMenuOpen } = props;
  const colors = useContext(CategoryColorsContext);
  // Both buttons share this, so Tab stops in one row only. With -1 the others can still be focused
  // by script, which the arrow keys of the list rely on.
  const tabIndex = props.isTabStop ? 0 : -1;
  // The written form joins the coloured reading only once the line is over, and only where the two
  // differ.
  const hasWritten = isPlayed && analysis && isReadOtherwise(analysis, cue.text);
  return (
    <div
      className={styles.row}
      data-current={isCurrent || undefined}
      data-played={isPlayed || undefined}
    >
      <button
        type="button"
        data-line=""
        tabIndex={tabIndex}
        aria-current={isCurrent || undefined}
        className={styles.line}
        onClick={() => props.onPlay(index)}
      >
        <span className={styles.place}>
          <span>{numberOfLine(index)}</span>
          <LineTime ms={cue.begin} />
          {isSaved && (
            <span role="img" aria-label="已收藏" className={styles.saved}>
              <Icon name="saved" size={12} />
            </span>
          )}
        </span>
        <StudyText className={styles.text}>
          {analysis?.blocks.length ? (
            <ColoredReading line={analysis} colors={colors} />
          ) : (
            cueSentence(cue)
          )}
        </StudyText>
        {hasWritten && <StudyText className={styles.written}>{cueSentence(cue)}</StudyText>}
      </button>
      <IconButton
        size="small"
        d={DOTS_PATH}
        label="这句的更多操作"
        title="更多操作（也可以右键这一句）"
        tabIndex={tabIndex}
        aria-haspopup="menu"
        aria-expanded={isMenuOpen}
        className={styles.more}
        onClick={({ currentTarget }) => props.onMenu(index, currentTarget)}
      />
    </div>
  );
});

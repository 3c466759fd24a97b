/*
 * Lists recent lines behind a summary with their number; a click on one plays it again. With no
 * lines the Disclosure is hidden but stays mounted. Under the marked text each hit is written out
 * with its standard form, or with the raw text if there is none. This row also names hits that
 * MarkedText leaves unmarked because they overlap an earlier one.
 */
import { UNFOLDED_AT_FIRST } from '../../../../../src/settings/allDefaults';
import type { RecentLine } from '../../../../../src/studyRecords';
import { Disclosure, Icon } from '../../../kit';
import { standardFormText } from '../../notes/noteParsing';
import { LineTime } from '../LineTime';
import { MarkedText } from './MarkedText';
import styles from './RecentLines.module.css';

interface RecentLinesProps {
  /**
   * Shown in the order given. A line may lack its text or its hits: it then appears with an empty
   * text or without marks, and can still be played.
   */
  readonly lines: readonly RecentLine[];
  /**
   * Gets the whole record, not just its time.
   */
  readonly onPlay: (line: RecentLine) => void;
}

/** The last lines with expressions, to hear once more. */
export const RecentLines = ({ lines, onPlay }: RecentLinesProps) => (
  <Disclosure
    defaultOpen={UNFOLDED_AT_FIRST.recentLinesWithExpressions}
    hidden={lines.length === 0}
    className={styles.recent}
    summaryClassName={styles.summary}
    summary={
      <>
        <span>最近出现</span>
        <span className={styles.count}>{lines.length}</span>
      </>
    }
  >
    {() => (
      <ul className={styles.lines}>
        {lines.map((line) => (
          <li key={`${line.index} ${line.begin}`}>
            <button type="button" title="重播这句" onClick={() => onPlay(line)}>
              <span className={styles.row}>
                <span className={styles.text}>
                  <MarkedText text={line.text ?? ''} hits={line.hits ?? []} />
                </span>
                <Icon name="play" size={14} />
                <LineTime ms={line.begin} className={styles.time} />
              </span>
              <span className={styles.forms}>
                {line.hits?.map(({ start, text, to }) => (
                  <span key={start} lang="ja">
                    {`${text} → ${standardFormText(to) || to}`}
                  </span>
                ))}
              </span>
            </button>
          </li>
        ))}
      </ul>
    )}
  </Disclosure>
);

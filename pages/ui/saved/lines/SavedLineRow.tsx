/*
 * Draws one saved line as a button, with its number and place beside its text. The long form puts
 * the coloured reading above the plain text, while the short form underlines the casual speech
 * within the text itself. A line without text gets a label in its stead, and no translation is
 * asked for it. In the short form the translation also waits until the row has stayed in sight.
 */
import { isTextEpisode } from '../../../../src/core/episode';
import { formatClockSafe } from '../../../../src/core/minutesAndSeconds';
import type { SavedLine } from '../../../../src/saved';
import type { LineAnnotations } from '../../../../src/text/annotation';
import { ColoredReading, Icon, numberOfLine, StudyText } from '../../kit';
import { elsewhereLineLabel, SYNCED_LINE_NOTE } from '../savedTexts';
import { ColoredLine } from './ColoredLine';
import { LineTranslation } from './LineTranslation';
import styles from './SavedLineRow.module.css';

interface SavedLineRowProps {
  readonly line: SavedLine;
  readonly analyses: LineAnnotations;
  /** It is the one that is shown beside the list. */
  readonly isSelected?: boolean;
  /** The number of its episode, in place of the time. */
  readonly episode?: string;
  /** On one row, as it is written: for long lists. */
  readonly isShort?: boolean;
  /** Shows what it means below it. */
  readonly isTranslated?: boolean;
  readonly onPick: (line: SavedLine) => void;
}

/** The number of a line in its episode. */

export function SavedLineRow(props: SavedLineRowProps) {
  // The default for isSelected keeps aria-pressed on the button: with undefined React would leave
  // the attribute out, and it would no longer be announced as a toggle.
  const { line, analyses, isSelected = false, isShort, isTranslated, onPick } = props;
  const { text, begin, lang = 'ja' } = line;
  // Undefined for a line that has no analysis; both forms then show the bare text.
  const analysis = analyses.byId.get(line.id);
  // An episode given as an empty string still counts as given and leaves the place blank. Without
  // one, a text episode has no place, and other lines show the clock time at which they begin.
  const place = props.episode ?? (isTextEpisode(line.episodeId) ? '' : formatClockSafe(begin));
  return (
    <button
      type="button"
      aria-pressed={isSelected}
      data-short={isShort || undefined}
      className={styles.row}
      onClick={() => onPick(line)}
    >
      <span className={styles.place}>
        <span>{numberOfLine(line.index)}</span>
        {place && <span>{place}</span>}
      </span>
      <span className={styles.texts}>
        {!isShort && analysis && analysis.blocks.length > 0 && (
          <StudyText lang={lang} className={styles.reading}>
            <ColoredReading line={analysis} colors={analyses.colors} />
          </StudyText>
        )}
        {text ? (
          <StudyText lang={lang} className={styles.written}>
            {isShort && analysis ? (
              <ColoredLine analysis={analysis} colors={analyses.colors} />
            ) : (
              text
            )}
          </StudyText>
        ) : (
          <span title={SYNCED_LINE_NOTE} className={styles.elsewhere}>
            <Icon name="synced" size={14} />
            {elsewhereLineLabel(line)}
          </span>
        )}
        {isTranslated && text && (
          <LineTranslation
            text={text}
            lang={lang}
            own={line.translation}
            isLazy={isShort ?? false}
            className={styles.translation}
          />
        )}
      </span>
    </button>
  );
}

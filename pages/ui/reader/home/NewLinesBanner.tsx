/*
 * Offers the newly saved lines for listening, with their number on the button. A press hands over
 * the same list that was counted.
 */
import { Icon } from '../../kit';
import { useNewLines, useSavedItems } from '../../stores/saved';
import { useReaderTools } from '../readerTools';
import styles from './NewLinesBanner.module.css';

/** Leads to the lines that were saved lately, one after another. */
export function NewLinesBanner() {
  const { listenToLines } = useReaderTools();
  const lines = useNewLines(useSavedItems().lines);
  // No new lines means no banner, so a count of 0 is never shown.
  if (lines.length === 0) return null;
  return (
    <button type="button" className={styles.banner} onClick={() => listenToLines(lines)}>
      <Icon name="saved" size={17} />
      <span className={styles.text}>{`新收的 ${lines.length} 句`}</span>
      <span className={styles.go}>开始精听</span>
    </button>
  );
}

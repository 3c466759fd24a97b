/*
 * Lists the sentences saved from one episode, with their count and, where such a page exists, a
 * link to all that is saved. It keeps nothing itself: a picked line goes back to the caller whole.
 */
import type { SavedLine } from '../../../../src/saved';
import { Button } from '../../kit';
import { SavedLineRow } from '../../saved';
import { useSavedAnalyses } from '../../stores/saved';
import styles from './Detail.module.css';

interface EpisodeSavedLinesProps {
  readonly lines: readonly SavedLine[];
  /**
   * Gets the whole line, so the caller chooses what to do with it; the episode view uses its begin
   * as the place to study from.
   */
  readonly onOpen: (line: SavedLine) => void;
  /** Leads to all that is saved; absent while there is no such page. */
  readonly onSaved: (() => void) | undefined;
}

export function EpisodeSavedLines({ lines, onOpen, onSaved }: EpisodeSavedLinesProps) {
  // Asked for once for the whole list and handed to each row, so the rows don't load their own.
  const analyses = useSavedAnalyses(lines);
  return (
    <section aria-label="这集收的句子" className={styles.section}>
      <header className={styles.sectionHead}>
        <h3>{`这集收的 ${lines.length} 句`}</h3>
        {onSaved && (
          <Button kind="link" onClick={onSaved}>
            在收藏里看
          </Button>
        )}
      </header>
      <div className={styles.savedLines}>
        {lines.map((line) => (
          <SavedLineRow key={line.id} line={line} analyses={analyses} onPick={onOpen} />
        ))}
      </div>
    </section>
  );
}

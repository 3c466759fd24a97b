/*
 * Shows the fresh lines in a section that is folded to the first few, with a button to listen to
 * them. Folding limits the rows alone: the button passes on the full list, so with 8 lines and 3
 * in sight, all 8 are played.
 */
import { type ComponentProps, type RefObject, useState } from 'react';
import type { SavedLine } from '../../../../src/saved';
import { episodeNumberOf } from '../../items';
import { Button, Icon, VirtualRows } from '../../kit';
import { NEW_LINES } from '../howMuchIsShown';
import { useSavedTools } from '../savedTools';
import styles from './NewLines.module.css';
import { SavedLineRow } from './SavedLineRow';

/** So many stand there before the learner asks for all. */
const LINE_HEIGHT = 56;

interface NewLinesProps {
  readonly lines: readonly SavedLine[];
  readonly scroller: RefObject<HTMLElement | null>;
  /**
   * Comes from the parent, which owns the selection. The episode number is set after these props
   * are spread and so wins over an episode given here; where the title yields none, the row falls
   * back to its time.
   */
  readonly rowOf: (line: SavedLine) => ComponentProps<typeof SavedLineRow>;
}

/** The saved lines that were not listened to yet. */
export function NewLines({ lines, scroller, rowOf }: NewLinesProps) {
  const { listen } = useSavedTools();
  // Eight lines show 3 and a button for the other 5. With three or fewer there is no button, and
  // both states show the same rows.
  const [isUnfolded, setIsUnfolded] = useState(false);
  return (
    <section aria-label="新收的" className={styles.lines}>
      <header className={styles.head}>
        <h2>{`新收的 ${lines.length} 句`}</h2>
        <Button kind="primary" icon="headphones" onClick={() => listen(lines)}>
          开始精听
        </Button>
      </header>
      <VirtualRows
        rows={isUnfolded ? lines : lines.slice(0, NEW_LINES)}
        label="新收的"
        scroller={scroller}
        keyOf={({ id }) => id}
        heightOf={() => LINE_HEIGHT}
        render={(line) => <SavedLineRow {...rowOf(line)} episode={episodeNumberOf(line.title)} />}
      />
      {lines.length > NEW_LINES && (
        <button
          type="button"
          aria-expanded={isUnfolded}
          className={styles.more}
          onClick={() => setIsUnfolded(!isUnfolded)}
        >
          <span>{isUnfolded ? '收起' : `还有 ${lines.length - NEW_LINES} 句`}</span>
          <Icon name="chev" size={14} />
        </button>
      )}
    </section>
  );
}

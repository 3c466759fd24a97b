/*
 * Draws one clip as a toggle button that reports a click through onPick and, when dragged, hands
 * over the id of the clip.
 */
import { CLIP_DRAG_TYPE, type Clip } from '../../../../src/clips';
import { StudyText } from '../../kit';
import styles from './ClipRow.module.css';
import { ClipSource } from './ClipSource';

interface ClipRowProps {
  readonly clip: Clip;
  readonly isOn: boolean;
  readonly onPick: () => void;
}

/** A clip in the list. It can be dragged to a folder. */
export const ClipRow = ({ clip, isOn, onPick }: ClipRowProps) => (
  <button
    type="button"
    aria-pressed={isOn}
    draggable
    className={styles.row}
    onClick={onPick}
    onDragStart={({ dataTransfer }) => {
      // Only the id travels, under a type of its own, so a drop target can tell a clip from other
      // dragged things.
      dataTransfer.setData(CLIP_DRAG_TYPE, clip.id);
      dataTransfer.effectAllowed = 'move';
    }}
  >
    <StudyText lang="ja" isCut className={styles.text}>
      {clip.exact}
    </StudyText>
    <span className={styles.source}>
      <ClipSource clip={clip} />
    </span>
  </button>
);

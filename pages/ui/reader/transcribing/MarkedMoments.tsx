/*
 * Shows the moments marked while an episode has no lines yet, once as chips beside the mark button
 * and once as rows in a sketch of the learning panel. Both take the same `marks` and report a
 * press through `onSeek`; neither keeps state. The phase from `phaseOf` chooses the hints and the
 * text of the empty panel.
 */
import { formatClockSafe } from '../../../../src/core/minutesAndSeconds';
import { keysOf } from '../../../../src/keys/appKeys';
import type { PrepProgress, StoredItem } from '../../../../src/reader/records';
import { Button, Empty, Icon, IconButton } from '../../kit';
import styles from './TranscribePage.module.css';
import { isUnderWay, outcomeText, phaseOf, type TranscribingPhase } from './transcribingPhase';

/**
 * The times double as React keys in both lists, so the same millisecond must not occur twice.
 */
interface MarksProps {
  /** Milliseconds. */
  readonly marks: readonly number[];
  readonly onSeek: (ms: number) => void;
}

/**
 * Shared by chips and rows, so both explain the jump in the same words.
 */
const titleOf = (ms: number) => `跳到 ${formatClockSafe(ms)} · 转完对到那一句`;

/**
 * `isMarked` is about the current moment, not about whether there are marks at all: the button can
 * be unpressed beside a list of chips. `onMark` is called in either state, so the owner decides
 * what a second press does.
 */
interface MarkChipsProps extends MarksProps {
  /** There is a mark close to where it plays. */
  readonly isMarked: boolean;
  readonly onMark: () => void;
}

/** Marks a moment, whose line is saved once there are lines. */
export const MarkChips = ({ marks, isMarked, onMark, onSeek }: MarkChipsProps) => (
  <>
    <Button
      size="large"
      icon={isMarked ? 'saved' : 'unsaved'}
      aria-label="收藏这里"
      aria-pressed={isMarked}
      title={`按时间记下，转完对到那一句（${keysOf('saveLine')}）`}
      onClick={onMark}
    >
      {isMarked ? '已收藏' : '收藏这里'}
    </Button>
    {marks.length > 0 && (
      // biome-ignore lint/a11y/useSemanticElements: no fields
      <div role="group" aria-label="这集收的句子" className={styles.marks}>
        <Icon name="saved" size={14} />
        <span>{`已收 ${marks.length} 处`}</span>
        {marks.map((ms) => (
          <Button key={ms} size="small" title={titleOf(ms)} onClick={() => onSeek(ms)}>
            {formatClockSafe(ms)}
          </Button>
        ))}
      </div>
    )}
  </>
);

/**
 * Three cases: not started, under way, and everything else, which is worded as stopped. A phase
 * added later falls into the last one unless `isUnderWay` covers it.
 */
function hintOf(phase: TranscribingPhase): string {
  if (phase === 'unstarted') return '转写后才有';
  return isUnderWay(phase) ? '转写完才有' : '转写停了，没有文稿和讲解';
}

/**
 * `live` is undefined when there is no running progress to report; the phase is then derived from
 * the item alone.
 */
interface PanelSketchProps extends MarksProps {
  readonly item: StoredItem;
  readonly live: PrepProgress | undefined;
}

/** The learning panel as it will be: only what was marked is in it yet. */
export function PanelSketch({ item, live, marks, onSeek }: PanelSketchProps) {
  // One phase serves the whole panel, so the hints on the three disabled tabs and the empty text
  // agree. Those tabs have no click handler; only 收藏 is selected.
  const phase = phaseOf(item, live);
  return (
    <aside aria-label="学习面板" className={styles.panel}>
      <div className={styles.panelHead}>
        <div role="tablist" aria-label="学习面板" className={styles.tabs}>
          {['讲解', '文稿', '口语点'].map((name) => (
            <button
              key={name}
              type="button"
              role="tab"
              aria-selected={false}
              aria-disabled
              title={hintOf(phase)}
            >
              {name}
            </button>
          ))}
          <button type="button" role="tab" aria-selected>
            收藏
          </button>
        </div>
        <IconButton isOff size="small" label="拆成独立窗口" title="转写完才能用" icon="external" />
      </div>
      {marks.length > 0 ? (
        <ul className={styles.markRows}>
          {marks.map((ms) => (
            <li key={ms}>
              <button type="button" title={titleOf(ms)} onClick={() => onSeek(ms)}>
                <Icon name="saved" size={14} />
                {formatClockSafe(ms)}
              </button>
            </li>
          ))}
        </ul>
      ) : (
        <Empty icon="cues" text={outcomeText(phase)} />
      )}
    </aside>
  );
}

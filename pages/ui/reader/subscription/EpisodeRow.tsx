/*
 * Draws one episode as a row of its podcast's list: texts on one side, preparation and queue
 * buttons, then the play control with a progress line. The row state from `useRowState` is shared
 * by the frame, title and play control, so they agree on one reading of the item. Its `live` part
 * feeds the status texts and the bar while an episode is being prepared.
 */
import { memo } from 'react';
import { formatDuration } from '../../../../src/core/minutesAndSeconds';
import type { ReaderItem } from '../../../../src/reader/records';
import {
  episodeState,
  firstLineOf,
  formatPublishDate,
  itemProgress,
  itemStatus,
  minutesLeft,
  PercentBar,
  prepPercent,
  prepStatusText,
  remainingSeconds,
  shortPrepStatus,
} from '../../items';
import { StudyText } from '../../kit';
import { QueueAddButton } from '../../listening';
import { ItemMarks, SavedMark } from '../rows/ItemMarks';
import { PrepButton } from '../rows/PrepButton';
import { RowFrame, RowPlay, RowTitle } from '../rows/RowFrame';
import { type RowState, useRowState } from '../rows/useRowState';
import styles from './EpisodeRow.module.css';

interface EpisodeRowProps {
  readonly item: ReaderItem;
  /** How many of its lines the learner keeps. */
  readonly saved: number;
}

/**
 * The order of the checks decides which text wins. Failed or running preparation hides any
 * listening progress, and a finished episode says 学完 before remaining time is considered. With no
 * remaining time to tell, the full length is shown, and an unknown or zero length gives an empty
 * string.
 */
function progressText(item: ReaderItem, live: RowState['live']): string {
  const state = episodeState(item);
  if (state === 'failed') return prepStatusText(item, live) ?? '';
  if (state === 'busy') return shortPrepStatus(item, live);
  if (item.finishedAt !== null) return '学完';
  const left = remainingSeconds(item);
  if (left !== null) return minutesLeft(left);
  return item.durationSec ? formatDuration(item.durationSec) : '';
}

/** An episode in the list of its podcast. */
export const EpisodeRow = memo(function EpisodeRow({ item, saved }: EpisodeRowProps) {
  const state = useRowState(item);
  const { live } = state;
  const summary = firstLineOf(item.summary);
  const { percent, isDone } = itemProgress(item);
  const text = progressText(item, live);
  const prepared = episodeState(item);
  // One bar serves two meanings: preparation while the state is busy, listening otherwise. Null
  // means no bar, so a finished episode has none, whereas a percent of 0 still draws one.
  const bar = prepared === 'busy' ? prepPercent(item, live) : isDone ? null : percent;
  return (
    <RowFrame item={item} state={state} className={styles.row}>
      <div className={styles.texts}>
        <span className={styles.date}>
          <span>{formatPublishDate(item.publishedAt)}</span>
          <ItemMarks isWordy item={item} live={live} />
          <SavedMark count={saved} />
        </span>
        <RowTitle item={item} state={state} status={itemStatus(item, live, saved).text} />
        {summary && (
          <StudyText isCut className={styles.summary}>
            {summary}
          </StudyText>
        )}
      </div>
      <div className={styles.actions}>
        <PrepButton item={item} />
        <QueueAddButton item={item} />
      </div>
      <div className={styles.play}>
        <RowPlay item={item} state={state} />
        <span className={styles.progress}>
          <span title={text} data-failed={prepared === 'failed' || undefined}>
            {text}
          </span>
          {bar !== null && <PercentBar percent={bar} />}
        </span>
      </div>
    </RowFrame>
  );
});

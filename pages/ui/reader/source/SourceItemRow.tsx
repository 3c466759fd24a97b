/*
 * Shows an item of a source with its date, title, summary, buttons and progress. The live state
 * comes from the row hook and the stored state from the item; text and bar beside the play button
 * are worked out from both. They are chosen separately, so a change to the order of cases in one
 * has to be checked against the other. Clicks on the title pick the item, while the play button
 * goes through the shared toggle.
 */
import { memo } from 'react';
import { formatDuration } from '../../../../src/core/clock';
import type { ReaderItem } from '../../../../src/reader/records';
import { PlayingMark, PlayPauseButton, StudyText, UnreadDot } from '../../kit';
import { QueueAddButton } from '../../listening';
import { isNewUnread } from '../../stores/reader';
import {
  formatPublishDate,
  isPrepBusy,
  itemStatus,
  minutesLabel,
  PercentBar,
  prepPercent,
  prepStatusText,
  remainingSeconds,
  shortPrepStatus,
} from '../../subscriptions';
import { useReaderTools } from '../readerTools';
import { ItemMarks, SavedMark } from '../rows/ItemMarks';
import { useItemMenu } from '../rows/itemMenu';
import { itemProgress } from '../rows/itemProgress';
import { hasPrepFailed, PrepButton } from '../rows/PrepButton';
import { useRowState } from '../rows/useRowState';
import styles from './SourceItemRow.module.css';

interface SourceItemRowProps {
  readonly item: ReaderItem;
  /** How many of its lines the learner keeps. */
  readonly saved: number;
}

/**
 * The first case that holds wins: failure, running preparation, finished, time left, full length.
 * An episode that was finished and is now being prepared again therefore shows the preparation.
 */
function progressText(item: ReaderItem, live: ReturnType<typeof useRowState>['live']): string {
  // A failure without a status text gives an empty string, and does not fall through to the times
  // below.
  if (hasPrepFailed(item)) return prepStatusText(item, live) ?? '';
  if (isPrepBusy(item)) return shortPrepStatus(item, live);
  if (item.finishedAt !== null) return '学完';
  const left = remainingSeconds(item);
  // Null means there is no remaining time to tell, and the full length is shown instead. A
  // remaining 0 is still a number and stays here.
  if (left !== null) return `剩 ${minutesLabel(left)}`;
  // An unknown or zero duration leaves the text empty.
  return item.durationSec ? formatDuration(item.durationSec) : '';
}

/** An episode in the list of its podcast. */
export const SourceItemRow = memo(function SourceItemRow({ item, saved }: SourceItemRowProps) {
  const { pick, open, toggle } = useReaderTools();
  const { live, isPlaying, isWaiting, isSelected } = useRowState(item);
  const openMenu = useItemMenu(item);
  const { key, title } = item;
  const isNew = isNewUnread(item, Date.now());
  // Trimmed before it is split, or a summary that begins with a line break would give an empty
  // first line. "\nPart one\nPart two" gives "Part one"; a blank summary gives an empty string and
  // its element is left out.
  const summary = item.summary.trim().split('\n', 1)[0];
  const { percent, isDone } = itemProgress(item);
  // A finished item has 100 percent but gets no bar, as its text says enough. Being prepared goes
  // first, so a finished item has a bar again during that time.
  const bar = isPrepBusy(item) ? prepPercent(item, live) : isDone ? null : percent;
  // The title's click handler ignores a click count of 2 or more. Picking works as a switch, so
  // the second click of a double click would otherwise hide what the first one showed.
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the row's buttons do the same for keys
    <div
      className={styles.row}
      data-selected={isSelected || undefined}
      data-new={isNew || undefined}
      onDoubleClick={() => open(item)}
      onContextMenu={openMenu}
    >
      <span className={styles.mark}>{isPlaying ? <PlayingMark /> : isNew && <UnreadDot />}</span>
      <div className={styles.texts}>
        <span className={styles.date}>
          <span>{formatPublishDate(item.publishedAt)}</span>
          <ItemMarks isWordy item={item} live={live} />
          <SavedMark count={saved} />
        </span>
        <button
          type="button"
          aria-pressed={isSelected}
          title={itemStatus(item, live, saved).text || undefined}
          className={styles.title}
          onClick={({ detail }) => detail < 2 && pick(key)}
        >
          <StudyText>{title}</StudyText>
        </button>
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
        <PlayPauseButton
          isQuiet
          size="medium"
          paused={!isPlaying && !isWaiting}
          isWaiting={isWaiting}
          subject={title}
          onClick={() => toggle(item)}
        />
        <span className={styles.progress}>
          <span>{progressText(item, live)}</span>
          {bar !== null && <PercentBar percent={bar} />}
        </span>
      </div>
    </div>
  );
});

/*
 * Draws one entry of the queue, whether it plays, waits or was played. The entry itself gives
 * title, cover and source; the stored item, the live progress and the number of saved lines are
 * looked up by it and merged into one status. The row holds no state and reports presses to its
 * parent with the entry or its key.
 */
import type { ReactNode } from 'react';
import { localizeWith } from '../../../../src/i18n';
import { localizeEpisodeTitle } from '../../../../src/text/annotation';
import { PercentBar } from '../../items';
import { CoverThumb, Icon, IconButton, ListRow, StudyText, useObservable } from '../../kit';
import { type EntryStatus, queueEntryStatus } from './entryStatus';
import styles from './QueuePanel.module.css';
import type { PlayQueueEntry } from './queueRecord';
import { type QueueItems, useQueueItem } from './useQueueItem';

interface QueueRowProps extends QueueItems {
  readonly entry: PlayQueueEntry;
  /** By the keys of their items. */
  readonly savedLines: ReadonlyMap<string, readonly unknown[]>;
  /**
   * Changes the spoken label only; the look comes from `mark` and `isFaint`.
   */
  readonly isCurrent?: boolean;
  /** Played before, or not of the queue. */
  readonly isFaint?: boolean;
  readonly isDragged?: boolean;
  readonly mark?: ReactNode;
  readonly onPlay: (entry: PlayQueueEntry) => void;
  /**
   * Without it, an empty placeholder takes the button's place.
   */
  readonly onRemove?: (key: string) => void;
}

/**
 * Whatever is neither local nor an episode gets the video icon, and "YouTube" where its source has
 * no title.
 */
function sourceOf({ kind, sourceTitle }: PlayQueueEntry): ReactNode {
  if (kind === 'local') return '本地视频';
  if (kind === 'episode') return <StudyText>{sourceTitle}</StudyText>;
  return (
    <>
      <Icon name="video" size={12} /> <StudyText>{sourceTitle || 'YouTube'}</StudyText>
    </>
  );
}

export function QueueRow({
  entry,
  savedLines,
  isCurrent = false,
  isFaint = false,
  isDragged = false,
  mark,
  onPlay,
  onRemove,
  ...items
}: QueueRowProps) {
  const { key, kind, sourceTitle, image } = entry;
  // Only titles of local files are localized; the others are shown as they were stored.
  const title = kind === 'local' ? localizeEpisodeTitle(entry.title) : entry.title;
  const item = useQueueItem(items, entry);
  // Picks out this entry's progress alone, so that news of other items needn't redraw the row.
  const live = useObservable(items.subscriptions, ({ progress }) => progress.get(key));
  // Null while the item isn't known or has nothing to tell; the row then shows no state.
  const status = queueEntryStatus(entry, item, live, savedLines.get(key)?.length);
  return (
    <ListRow
      label={localizeWith(isCurrent ? '正在播放 {s}' : '播放 {s}', { s: title })}
      className={`${styles.row} ${isFaint ? styles.faint : ''} ${isDragged ? styles.dragged : ''}`}
      mark={mark}
      cover={
        <span className={styles.cover}>
          <CoverThumb key={image} src={image} title={sourceTitle || title} size={40} />
          {kind !== 'episode' && (
            <span className={styles.video}>
              <Icon name="video" size={12} />
            </span>
          )}
        </span>
      }
      title={<StudyText isCut>{title}</StudyText>}
      caption={sourceOf(entry)}
      state={status && <Status {...status} />}
      actions={
        onRemove ? (
          <IconButton
            label={localizeWith('从播放列表移除 {s}', { s: title })}
            title="移除"
            icon="close"
            size="small"
            className={styles.remove}
            onClick={() => onRemove(key)}
          />
        ) : (
          <span className={styles.noRemove} />
        )
      }
      onOpen={() => onPlay(entry)}
    />
  );
}

/**
 * Compares with undefined, so that 0 percent would still draw a bar.
 */
const Status = ({ text, tone, percent }: EntryStatus) => (
  <span className={styles.status} data-tone={tone}>
    {text}
    {percent !== undefined && <PercentBar percent={percent} />}
  </span>
);

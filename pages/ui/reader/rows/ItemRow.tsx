/*
 * Lays out an item as a table row: cover and title, how far it is learnt, saved lines, length and
 * buttons. The row reads its changing state once and passes it down to the frame, the title, the
 * marks and the cells, so they agree within a render. Preparation goes before listening progress
 * in the learning cell, and the same state decides which buttons are there. The column heads at
 * the end use the same cell classes in the same order, so a column that is moved or added must
 * change in both.
 */
import { memo } from 'react';
import { formatDuration } from '../../../../src/core/minutesAndSeconds';
import { localizeWith } from '../../../../src/i18n';
import type { ReaderItem } from '../../../../src/reader/records';
import {
  articleMinutesLabel,
  canBeStudied,
  episodeState,
  firstLineOf,
  itemImageOf,
  itemProgress,
  itemStatus,
  kindIcon,
  MembersOnlyBadge,
  PercentBar,
  prepPercent,
  prepStatusText,
  shortPrepStatus,
} from '../../items';
import { Button, CoverThumb, Icon, StudyText } from '../../kit';
import { QueueAddButton } from '../../listening';
import { useReaderTools } from '../readerTools';
import { ItemMarks, SavedMark } from './ItemMarks';
import styles from './ItemRow.module.css';
import { PrepButton } from './PrepButton';
import { RowFrame, RowPlay, RowTitle } from './RowFrame';
import { type RowState, useRowState } from './useRowState';

interface ItemRowProps {
  readonly item: ReaderItem;
  /** How many of its lines the learner keeps. */
  readonly saved: number;
  /** Home tells whose it is; a source its number and what it is about. */
  readonly isHome?: boolean;
}

/**
 * Reading minutes for an article, playing time for the rest; an unknown or zero duration leaves
 * the cell empty.
 */
function lengthOf(item: ReaderItem): string {
  const { kind, durationSec } = item;
  if (kind === 'article') return articleMinutesLabel(item);
  return durationSec ? formatDuration(durationSec) : '';
}

/** An item in a table. A click shows it, a double click plays it. */
export const ItemRow = memo(function ItemRow({ item, saved, isHome = false }: ItemRowProps) {
  // The memo compares props alone. Playing, selection and live preparation change while the item
  // stays the same, and reach the row through this hook.
  const state = useRowState(item);
  const { live } = state;
  const { title, sourceTitle, episode } = item;
  const status = itemStatus(item, live, saved).text;
  // Made a string so that it can be looked for in the title: episode 12 gets #12 before its title,
  // unless the title has "12" in it already. Episode 0 is kept too, as the string "0" is truthy.
  const number = isHome || episode === null ? null : String(episode);
  const caption = isHome ? sourceTitle : firstLineOf(item.summary);
  // Also the key of the cover, so another address mounts a fresh thumbnail instead of reusing the
  // old one's state.
  const image = itemImageOf(item);
  /** What went wrong takes the room of the saved lines, where there are none. */
  const isWide = episodeState(item) === 'failed' && saved === 0;
  return (
    <RowFrame item={item} state={state} className={styles.row}>
      <CoverThumb key={image} src={image} title={sourceTitle} size={40} radius={4} />
      <div className={styles.texts}>
        <span className={styles.title}>
          <RowTitle item={item} state={state} status={status}>
            {number && !title.includes(number) && (
              <span className={styles.number}>{`#${number}`}</span>
            )}
          </RowTitle>
          <MembersOnlyBadge item={item} />
          <ItemMarks item={item} live={live} />
        </span>
        {caption && (
          <span className={styles.caption}>
            {isHome && <Icon name={kindIcon(item.kind)} size={11} />}
            <StudyText isCut>{caption}</StudyText>
          </span>
        )}
      </div>
      <LearnCell item={item} live={live} status={status} isWide={isWide} />
      {!isWide && (
        <span className={styles.saved}>
          <SavedMark count={saved} />
        </span>
      )}
      <span className={styles.length}>{lengthOf(item)}</span>
      <RowActions item={item} state={state} />
    </RowFrame>
  );
});

interface CellProps extends Pick<RowState, 'live'> {
  readonly item: ReaderItem;
  readonly status: string;
  /**
   * Must be the value by which the row leaves out its saved cell, or the columns no longer add up.
   */
  readonly isWide: boolean;
}

/**
 * Shows one thing at a time: a running preparation with its bar, a failure in words without a bar,
 * or else the listening progress. An episode heard to 40% that is being prepared shows the
 * preparation; "40%" comes back afterwards, if it did not fail.
 */
function LearnCell({ item, live, status, isWide }: CellProps) {
  const { percent, isDone } = itemProgress(item);
  const state = episodeState(item);
  // Null means no bar, which differs from a bar at 0. An item that was not begun keeps this and
  // the empty text.
  let bar: number | null = null;
  let text = '';
  if (state === 'busy') {
    bar = prepPercent(item, live);
    text = shortPrepStatus(item, live);
  } else if (state === 'failed') text = prepStatusText(item, live) ?? '';
  else if (percent !== null) {
    bar = percent;
    text = isDone ? '学完' : `${percent}%`;
  }
  // Empty and false values become undefined so that React leaves the attributes out; a false data
  // attribute would be written as the word "false".
  return (
    <span className={styles.learnt} title={status || undefined} data-wide={isWide || undefined}>
      <span className={styles.learntText}>{text}</span>
      {bar !== null && <PercentBar percent={bar} />}
    </span>
  );
}

function RowActions({ item, state }: { readonly item: ReaderItem; readonly state: RowState }) {
  const { openUrl } = useReaderTools();
  const { kind, link, title } = item;
  const prepared = episodeState(item);
  // Decides between the two buttons of an episode: play if it can be studied and did not fail,
  // otherwise the preparation button, which may itself render nothing.
  const canPlay = kind === 'episode' && canBeStudied(item) && prepared !== 'failed';
  // An article that was opened, has no stored text and is not being prepared any more. Its web
  // page is then offered, if it has a link.
  const isOnlySummary =
    kind === 'article' && !item.articleChars && item.readAt !== null && prepared !== 'busy';
  return (
    <div className={styles.actions}>
      {isOnlySummary && link && (
        <Button
          size="small"
          aria-label={localizeWith('原网页 {s}', { s: title })}
          onClick={() => openUrl(link)}
        >
          原网页
        </Button>
      )}
      {kind === 'episode' && !canPlay && <PrepButton item={item} />}
      {canPlay && <RowPlay item={item} state={state} />}
      {kind !== 'article' && <QueueAddButton item={item} />}
    </div>
  );
}

interface ColumnHeadProps {
  readonly label: string;
  /**
   * Stands behind the label in the same head cell.
   */
  readonly children?: React.ReactNode;
}

/** Names the columns, for the eyes only: each cell says by itself what it is. */
export const ColumnHead = ({ label, children }: ColumnHeadProps) => (
  <div role="presentation" className={styles.head}>
    <span className={styles.headLabel}>
      {label}
      {children}
    </span>
    <span className={styles.learnt}>学到</span>
    <span className={styles.saved}>收藏</span>
    <span className={styles.length}>时长</span>
    <span className={styles.actions} />
  </div>
);

/*
 * Draws one video as a tile that is a single button, with a click and a context menu from shared
 * row hooks. Dates, length and progress are collected as texts and handed on together. The
 * component is memoized, so it draws again when `item` is another object or when one of its hooks
 * reports a change.
 */
import { memo } from 'react';
import { formatDuration } from '../../../../src/core/minutesAndSeconds';
import type { ReaderItem } from '../../../../src/reader/records';
import {
  formatItemDate,
  MembersOnlyBadge,
  minutesLabel,
  minutesLeft,
  remainingSeconds,
} from '../../items';
import { DottedTexts, ImageWithFallback, StudyText, UnreadDot, useToday } from '../../kit';
import { isNewUnread } from '../../stores/reader';
import { useItemMenu } from '../rows/ItemContextMenu';
import { useItemLang } from '../rows/useItemLang';
import { useRowState } from '../rows/useRowState';
import { useRowClicks } from '../rows/whatAClickDoes';
import styles from './VideoRow.module.css';

/** A video in the list of its channel. */
export const VideoRow = memo(function VideoRow({ item }: { readonly item: ReaderItem }) {
  const onClick = useRowClicks(item);
  const { isSelected } = useRowState(item);
  const openMenu = useItemMenu(item);
  const lang = useItemLang(item);
  const today = useToday();
  const { title, imageUrl, publishedAt, durationSec, positionSec } = item;
  // Compared with the clock at the time of drawing, so the mark can change only when the tile is
  // drawn again.
  const isNew = isNewUnread(item, Date.now());
  const left = remainingSeconds(item);
  // The array keeps four places, with an empty string for what does not apply. Position and
  // remaining time depend on the same `left`, so they appear or vanish together; a position of 75
  // seconds alone is not shown.
  const facts = [
    formatItemDate(publishedAt, today),
    durationSec ? minutesLabel(durationSec) : '',
    left === null ? '' : `看到 ${formatDuration(positionSec)}`,
    left === null ? '' : minutesLeft(left),
  ];
  // Selection is told through `aria-pressed`. `data-new` becomes undefined rather than false,
  // which leaves the attribute out, so a style can test for its presence.
  return (
    <button
      type="button"
      aria-pressed={isSelected}
      className={styles.tile}
      data-new={isNew || undefined}
      onClick={onClick}
      onContextMenu={openMenu}
    >
      <span className={styles.mark}>{isNew && <UnreadDot />}</span>
      <span className={styles.frame}>
        {imageUrl && <ImageWithFallback src={imageUrl} loading="lazy" draggable={false} />}
      </span>
      <span className={styles.texts}>
        <span className={styles.title}>
          <StudyText isCut lang={lang}>
            {title}
          </StudyText>
          <MembersOnlyBadge item={item} />
        </span>
        <span className={styles.facts}>
          <DottedTexts texts={facts} />
        </span>
      </span>
    </button>
  );
});

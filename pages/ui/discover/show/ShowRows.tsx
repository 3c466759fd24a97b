/*
 * Draws the rows of a show's list in three forms: video, site entry and podcast episode. Each gets
 * an item and a handler from outside, and a null handler leaves the row visible but disabled. A
 * video or site row is a single button; an episode row is a plain box with two buttons side by
 * side, because buttons can't be nested.
 */
import { type ReactNode, useId } from 'react';
import { formatDuration } from '../../../../src/core/minutesAndSeconds';
import { localizeWith, playLabel } from '../../../../src/i18n';
import type { BrowseItem } from '../../../../src/reader/records';
import { ageLabel, formatPublishDate, MembersOnlyBadge, minutesLabel } from '../../items';
import {
  DottedTexts,
  Icon,
  ImageWithFallback,
  onFirstClick,
  PlayingMark,
  StudyText,
} from '../../kit';
import styles from './ShowRows.module.css';

interface RowProps {
  readonly item: BrowseItem;
  /** Null where there is nothing to open. */
  readonly onOpen: (() => void) | null;
}

const Title = ({ children }: { readonly children: ReactNode }) => (
  <StudyText isCut className={styles.title}>
    {children}
  </StudyText>
);

export function VideoRow({ item, onOpen }: RowProps) {
  // A missing length and a length of 0 both end up as an empty text instead of a label.
  const { title, imageUrl, publishedAt, durationSec } = item;
  // Ties the facts to the button for screen readers: aria-label takes the place of the button's
  // content, so the age and the length would otherwise go unread.
  const facts = useId();
  return (
    <button
      type="button"
      className={styles.row}
      aria-label={localizeWith('看 {s}', { s: title })}
      aria-describedby={facts}
      disabled={!onOpen}
      onClick={onOpen ?? undefined}
    >
      <span className={styles.frame}>
        {imageUrl && <ImageWithFallback src={imageUrl} loading="lazy" />}
      </span>
      <span className={styles.texts}>
        <Title>{title}</Title>
        <span id={facts} className={styles.facts}>
          <DottedTexts
            texts={[ageLabel(publishedAt), durationSec ? minutesLabel(durationSec) : '']}
          />
          <MembersOnlyBadge item={item} />
        </span>
      </span>
    </button>
  );
}

/**
 * The tooltip and the icon tell beforehand that a press opens the browser.
 */
export function SiteRow({ item: { title, publishedAt }, onOpen }: RowProps) {
  return (
    <button
      type="button"
      className={styles.row}
      title="在浏览器里打开"
      disabled={!onOpen}
      onClick={onOpen ?? undefined}
    >
      <span className={styles.texts}>
        <span className={styles.facts}>{formatPublishDate(publishedAt)}</span>
        <Title>{title}</Title>
      </span>
      <Icon name="external" size={16} />
    </button>
  );
}

interface EpisodeRowProps {
  readonly item: BrowseItem;
  /**
   * Changes the mark, icon and labels; a press calls the same handler either way.
   */
  readonly isPlaying: boolean;
  /**
   * Null disables the title and takes the play button away.
   */
  readonly onListen: (() => void) | null;
}

export function EpisodeRow({ item, isPlaying, onListen }: EpisodeRowProps) {
  const { title, publishedAt, durationSec } = item;
  // Shared by the title and the play button, so a press on either does the same.
  const listen = onListen ? onFirstClick(onListen) : undefined;
  // When not playing, undefined drops the attribute altogether; false would be written out as
  // text, and a style that just asks for the attribute would still match.
  return (
    <div className={styles.row} data-selected={isPlaying || undefined}>
      <span className={styles.mark}>{isPlaying && <PlayingMark />}</span>
      <button type="button" className={styles.main} disabled={!listen} onClick={listen}>
        <span className={styles.facts}>{formatPublishDate(publishedAt)}</span>
        <Title>{title}</Title>
      </button>
      {listen && (
        <button
          type="button"
          className={styles.play}
          aria-label={localizeWith(isPlaying ? '暂停 {s}' : '播放 {s}', { s: title })}
          title={isPlaying ? '暂停' : playLabel()}
          onClick={listen}
        >
          <Icon name={isPlaying ? 'pause' : 'play'} size={17} />
        </button>
      )}
      <span className={styles.length}>{durationSec ? formatDuration(durationSec) : ''}</span>
    </div>
  );
}

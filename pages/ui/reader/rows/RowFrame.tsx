import type { ReactNode } from 'react';
import type { ReaderItem } from '../../../../src/reader/records';
import { MaterialLang, PlayingMark, PlayPauseButton, StudyText, UnreadDot } from '../../kit';
import { useReaderTools } from '../readerTools';
import { useItemMenu } from './ItemContextMenu';
import styles from './RowFrame.module.css';
import { useItemLang } from './useItemLang';
import type { RowState } from './useRowState';
import { useRowClicks } from './whatAClickDoes';

interface RowProps {
  readonly item: ReaderItem;
  readonly state: RowState;
}

interface RowFrameProps extends RowProps {
  /** Its columns; `--text-start` is where its texts begin. */
  readonly className: string | undefined;
  readonly children: ReactNode;
}

/** What the rows of all lists have in common. */
export function RowFrame({ item, state, className = '', children }: RowFrameProps) {
  const openMenu = useItemMenu(item);
  const lang = useItemLang(item);
  const { isPlaying, isSelected, isNew } = state;
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the row's buttons do the same for keys
    <div
      className={`${styles.row} ${className}`}
      data-selected={isSelected || undefined}
      data-new={isNew || undefined}
      onContextMenu={openMenu}
    >
      <span className={styles.mark}>{isPlaying ? <PlayingMark /> : isNew && <UnreadDot />}</span>
      <MaterialLang value={lang}>{children}</MaterialLang>
    </div>
  );
}

interface RowTitleProps extends RowProps {
  /** How far the learner is with it; may be empty. */
  readonly status: string;
  /** Stands before the title. */
  readonly children?: ReactNode;
}

/** The whole row is its button. */
export function RowTitle({ item, state, status, children }: RowTitleProps) {
  const onClick = useRowClicks(item);
  return (
    <button
      type="button"
      aria-pressed={state.isSelected}
      title={status || undefined}
      className={styles.title}
      onClick={onClick}
    >
      {children}
      <StudyText isCut>{item.title}</StudyText>
    </button>
  );
}

export function RowPlay({ item, state: { isPlaying, isWaiting } }: RowProps) {
  const { toggle } = useReaderTools();
  return (
    <PlayPauseButton
      isQuiet
      size="medium"
      paused={!isPlaying && !isWaiting}
      isWaiting={isWaiting}
      subject={item.title}
      onClick={() => toggle(item)}
    />
  );
}

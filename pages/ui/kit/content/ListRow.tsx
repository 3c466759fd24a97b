import type { MouseEvent, ReactNode } from 'react';
import styles from './ListRow.module.css';

interface ListRowProps {
  /** An unread dot, a playing mark. Its place stays free without one. */
  readonly mark?: ReactNode;
  readonly cover: ReactNode;
  readonly title: ReactNode;
  /** What opening it does, where the title doesn't say that. */
  readonly label?: string;
  readonly caption?: ReactNode;
  /** How far, how long, how it went. */
  readonly state?: ReactNode;
  readonly actions?: ReactNode;
  readonly isSelected?: boolean;
  readonly isNew?: boolean;
  readonly onOpen?: () => void;
  readonly onContextMenu?: (event: MouseEvent) => void;
  readonly className?: string;
  /** A row of `VirtualRows` stands in a `<li>` already. */
  readonly element?: 'li' | 'div';
}

/** A row of a `<ul>`. All of it opens the row, except its actions. */
export function ListRow({
  mark,
  cover,
  title,
  label,
  caption,
  state,
  actions,
  isSelected,
  isNew,
  onOpen,
  onContextMenu,
  className = '',
  element: Row = 'li',
}: ListRowProps) {
  const titleClass = `${styles.title} ${isNew ? styles.new : ''}`;
  return (
    <Row
      className={`${styles.row} ${className}`}
      aria-current={isSelected || undefined}
      onContextMenu={onContextMenu}
    >
      <span className={styles.mark}>{mark}</span>
      {cover}
      <div className={styles.texts}>
        {onOpen ? (
          <button
            type="button"
            aria-label={label}
            className={`${titleClass} ${styles.open}`}
            onClick={onOpen}
          >
            {title}
          </button>
        ) : (
          <span className={titleClass}>{title}</span>
        )}
        {caption && <span className={styles.caption}>{caption}</span>}
      </div>
      {state && <div className={styles.state}>{state}</div>}
      {actions && <div className={styles.actions}>{actions}</div>}
    </Row>
  );
}

import type { ReactNode } from 'react';
import { Icon, type IconName } from '../kit';
import styles from './Sidebar.module.css';

interface NavRowProps {
  readonly icon: IconName;
  readonly children: ReactNode;
  /** Stands at its end. */
  readonly end?: ReactNode;
  readonly title?: string;
  readonly isCurrent: boolean;
  /** Stands below another row, and belongs to it. */
  readonly isInside?: boolean;
  /** A button of its own beside it. */
  readonly beside?: ReactNode;
  readonly onClick: () => void;
}

/** One place to go to. */
export const NavRow = ({
  icon,
  children,
  end,
  title,
  isCurrent,
  isInside,
  beside,
  onClick,
}: NavRowProps) => (
  <div className={styles.row} data-current={isCurrent || undefined}>
    <button
      type="button"
      aria-current={isCurrent ? 'page' : undefined}
      title={title || undefined}
      className={`${styles.open} ${isInside ? styles.inside : ''}`}
      onClick={onClick}
    >
      <Icon name={icon} size={18} />
      <span className={styles.name}>{children}</span>
      {end}
    </button>
    {beside}
  </div>
);

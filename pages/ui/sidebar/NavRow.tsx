import type { ReactNode } from 'react';
import { Icon, type IconName } from '../kit';
import styles from './Sidebar.module.css';

interface NavRowProps {
  readonly icon: IconName;
  readonly children: ReactNode;
  /** Nothing is shown for 0. */
  readonly count?: number | string | undefined;
  readonly title?: string;
  readonly isCurrent: boolean;
  /** Stands below another row, and belongs to it. */
  readonly isInside?: boolean;
  /** A button of its own at the end. */
  readonly end?: ReactNode;
  readonly onClick: () => void;
}

/** One place to go to. */
export const NavRow = ({
  icon,
  children,
  count,
  title,
  isCurrent,
  isInside,
  end,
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
      {count ? <span className={styles.count}>{count}</span> : null}
    </button>
    {end}
  </div>
);

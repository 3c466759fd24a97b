import type { ReactNode } from 'react';
import styles from './Chip.module.css';

interface ChipProps {
  readonly children: ReactNode;
  readonly isOn: boolean;
  /** A dot of this colour stands before the name. */
  readonly color?: string | undefined;
  readonly count: number;
  readonly onClick: () => void;
}

/** Narrows a list down, and tells how long it then is. */
export const Chip = ({ children, isOn, color, count, onClick }: ChipProps) => (
  <button type="button" aria-pressed={isOn} className={styles.chip} onClick={onClick}>
    {color && <span className={styles.dot} style={{ background: color }} />}
    <span>{children}</span> <span>{count}</span>
  </button>
);

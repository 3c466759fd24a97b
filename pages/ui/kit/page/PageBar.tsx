import type { ReactNode } from 'react';
import styles from './PageBar.module.css';

interface PageBarProps {
  readonly left?: ReactNode;
  readonly centre?: ReactNode;
  readonly right?: ReactNode;
  /** The window's own buttons, or its menu's, lie over its left end. */
  readonly lights?: boolean;
  /** Gives both sides the same room, so that the centre is the window's. */
  readonly even?: boolean;
}

/** The row at the top of a page; the window is moved by it. */
export function PageBar({ left, centre, right, lights, even }: PageBarProps) {
  const variants = `${lights ? styles.lights : ''} ${even ? styles.even : ''}`;
  return (
    <header className={`${styles.bar} ${variants}`}>
      <div className={styles.left}>{left}</div>
      <div className={styles.centre}>{centre}</div>
      <div className={styles.right}>{right}</div>
    </header>
  );
}

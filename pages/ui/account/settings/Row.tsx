import type { ReactNode } from 'react';
import { Alert } from '../Alert';
import styles from './AccountSection.module.css';

interface RowProps {
  readonly label: ReactNode;
  readonly error: string | null;
  readonly children: ReactNode;
}

/** One line of a block: what it is about, then its controls. */
export const Row = ({ label, error, children }: RowProps) => (
  <div className={styles.row}>
    <div className={styles.label}>{label}</div>
    {children && <div className={styles.controls}>{children}</div>}
    <Alert text={error} />
  </div>
);

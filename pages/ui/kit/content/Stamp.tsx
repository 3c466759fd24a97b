import type { ReactNode } from 'react';
import { stampStyle } from '../line/expressionMarks';
import styles from './Stamp.module.css';

interface StampProps {
  /** The category's colour; without one it is a plain chip. */
  readonly color?: string;
  readonly children: ReactNode;
}

/** A short word on a small ground of colour. */
export const Stamp = ({ color, children }: StampProps) => (
  <span className={styles.stamp} style={stampStyle(color)}>
    {children}
  </span>
);

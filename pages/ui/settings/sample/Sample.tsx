import type { CSSProperties, ReactNode } from 'react';
import styles from './Sample.module.css';

interface SampleProps {
  /** The style variables of its lines. */
  readonly style: CSSProperties;
  readonly children: ReactNode;
}

/** What the rows below it come to, on a piece of the study page. */
export const Sample = ({ style, children }: SampleProps) => (
  <div className={styles.sample} style={style}>
    {children}
  </div>
);

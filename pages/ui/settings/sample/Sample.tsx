import type { CSSProperties, ReactNode } from 'react';
import styles from './Sample.module.css';

interface SampleProps {
  readonly label?: string;
  /** The style variables of its lines. */
  readonly style: CSSProperties;
  readonly children: ReactNode;
}

/** What the rows below it come to, on a piece of the study page. */
export const Sample = ({ label, style, children }: SampleProps) => (
  <section aria-label={label} className={styles.sample} style={style}>
    {children}
  </section>
);

import type { ReactNode } from 'react';
import styles from './Section.module.css';

interface SectionProps {
  readonly title: string;
  /** What the part is about, where its title alone leaves it open. */
  readonly hint?: string;
  /** What belongs to the title: a time, a number. */
  readonly beside?: ReactNode;
  /** At the end of the title's row. */
  readonly tools?: ReactNode;
  readonly children: ReactNode;
}

/** A part of a tab, under its own small heading. */
export const Section = ({ title, hint, beside, tools, children }: SectionProps) => (
  <section className={styles.section}>
    <header className={styles.head}>
      <h3 title={hint}>{title}</h3>
      {beside}
      {tools && <span className={styles.tools}>{tools}</span>}
    </header>
    {children}
  </section>
);

import type { ReactNode } from 'react';
import styles from './rows.module.css';

interface SettingsBlockProps {
  /** Stands above the block. */
  readonly title?: string;
  /** Below the title. */
  readonly note?: string;
  /** What the rows are about, where they are one setting together. */
  readonly label?: string;
  readonly children: ReactNode;
}

/** Rows of one subject, on one sheet. */
export const SettingsBlock = ({ title, note, label, children }: SettingsBlockProps) => (
  <>
    {title && <h3 className={styles.title}>{title}</h3>}
    {note && <p className={styles.about}>{note}</p>}
    <section aria-label={label} className={styles.block}>
      {children}
    </section>
  </>
);

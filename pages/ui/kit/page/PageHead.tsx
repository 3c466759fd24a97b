import type { ReactNode } from 'react';
import styles from './PageHead.module.css';

/** The title of a page, and what chooses its contents. */
export const PageHead = ({
  title,
  children,
}: {
  readonly title: string;
  readonly children?: ReactNode;
}) => (
  <header className={styles.head}>
    <h1>{title}</h1>
    {children}
  </header>
);

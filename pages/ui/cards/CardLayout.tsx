import type { ReactNode } from 'react';
import styles from './CardLayout.module.css';

interface CardLayoutProps {
  /** Fills the width; what lies on it goes along. */
  readonly picture?: ReactNode;
  readonly title: ReactNode;
  readonly source?: ReactNode;
  /** The pale colour of its cover. */
  readonly tint?: string;
  readonly onOpen?: () => void;
  /** Between picture and title: a quote, a summary. */
  readonly children: ReactNode;
}

/** All of it opens the card, except the controls in its source line. */
export function CardLayout({ picture, title, source, tint, onOpen, children }: CardLayoutProps) {
  return (
    <article className={styles.card} style={tint ? { background: tint } : undefined}>
      {picture && <div className={styles.picture}>{picture}</div>}
      {children}
      <h3 className={styles.title}>
        {onOpen ? (
          <button type="button" className={styles.open} onClick={onOpen}>
            {title}
          </button>
        ) : (
          title
        )}
      </h3>
      {source && <div className={styles.source}>{source}</div>}
    </article>
  );
}

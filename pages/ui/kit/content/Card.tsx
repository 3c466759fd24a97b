import type { CSSProperties, ReactNode } from 'react';
import styles from './Card.module.css';

interface CardProps {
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
export function Card({ picture, title, source, tint, onOpen, children }: CardProps) {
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

/** A length or a count on a picture's corner. */
export const PictureBadge = ({ children }: { readonly children: ReactNode }) => (
  <span className={styles.badge}>{children}</span>
);

/** How far a picture's episode was heard; `share` from 0 to 1. */
export const PictureProgress = ({ share }: { readonly share: number }) => (
  <span className={styles.progress} style={{ '--share': share } as CSSProperties} />
);

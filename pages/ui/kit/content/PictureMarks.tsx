import type { CSSProperties, ReactNode } from 'react';
import styles from './PictureMarks.module.css';

/** A length or a count on a picture's corner. */
export const PictureBadge = ({ children }: { readonly children: ReactNode }) => (
  <span className={styles.badge}>{children}</span>
);

/** How far a picture's episode was heard; `share` from 0 to 1. */
export const PictureProgress = ({ share }: { readonly share: number }) => (
  <span className={styles.progress} style={{ '--share': share } as CSSProperties} />
);

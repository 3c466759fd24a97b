import type { MouseEvent, ReactNode } from 'react';
import styles from './NowBar.module.css';

interface NowBarFrameProps {
  readonly label: string;
  /** The progress line along its upper edge. */
  readonly track: ReactNode;
  readonly left: ReactNode;
  readonly mid: ReactNode;
  readonly right: ReactNode;
}

/** After a press with the mouse, Space plays and pauses again, and doesn't press the button once more. */
function leaveButton({ detail, target }: MouseEvent) {
  const isMouse = detail > 0;
  if (isMouse && target instanceof Element) target.closest('button')?.blur();
}

/** The bar at the foot of all pages where nothing is studied. */
export const NowBarFrame = ({ label, track, left, mid, right }: NowBarFrameProps) => (
  // biome-ignore lint/a11y/useKeyWithClickEvents: this is about the mouse
  <section aria-label={label} className={styles.bar} data-keeps-queue="" onClick={leaveButton}>
    {track}
    <div className={styles.left}>{left}</div>
    <div className={styles.mid}>{mid}</div>
    <div className={styles.right}>{right}</div>
  </section>
);

/** What plays, in two lines. */
export const NowTitles = ({
  title,
  source,
}: {
  readonly title: ReactNode;
  readonly source: ReactNode;
}) => (
  <div className={styles.titles}>
    <div className={styles.title}>{title}</div>
    <div className={styles.source}>{source}</div>
  </div>
);

/** "12:47 / 40:42". */
export const NowTime = ({ children }: { readonly children: string }) => (
  <span className={styles.time} data-no-i18n="">
    {children}
  </span>
);

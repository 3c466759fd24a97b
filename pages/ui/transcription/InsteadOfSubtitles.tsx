/*
 * Renders a titled panel with an icon and whatever children the caller adds below.
 */
import { type ReactNode, useId } from 'react';
import { Icon, type IconName } from '../kit';
import styles from './InsteadOfSubtitles.module.css';

interface InsteadOfSubtitlesProps {
  readonly icon: IconName;
  readonly title: string;
  /** Pixels. */
  readonly height: number;
  readonly children?: ReactNode;
}

/** Stands in place of the line: what can be done about missing subtitles. */
export function InsteadOfSubtitles({ icon, title, height, children }: InsteadOfSubtitlesProps) {
  // An id of its own for each instance keeps the section tied to its own heading when several
  // panels are on a page.
  const titleId = useId();
  // The height is a minimum, so longer children make the panel grow.
  return (
    <section aria-labelledby={titleId} className={styles.panel} style={{ minHeight: height }}>
      <span className={styles.icon}>
        <Icon name={icon} size={28} />
      </span>
      <h2 id={titleId}>{title}</h2>
      {children}
    </section>
  );
}

/*
 * Draws progress as a line or a ring, both fed by `valueAttrs`, which gives assistive technology a
 * whole percentage and the stylesheet a share.
 */
import type { CSSProperties } from 'react';
import styles from './Progress.module.css';

interface ProgressProps {
  readonly label: string;
  /** From 0 to 1. */
  readonly share: number;
}

/**
 * A share of 0.256 is announced as 26, while the drawing gets 0.256 itself.
 */
const valueAttrs = (share: number) => ({
  'aria-valuemin': 0,
  'aria-valuemax': 100,
  'aria-valuenow': Math.round(share * 100),
  style: { '--share': Math.min(1, Math.max(0, share)) } as CSSProperties,
});

export const ProgressLine = ({ label, share }: ProgressProps) => (
  <span role="progressbar" aria-label={label} {...valueAttrs(share)} className={styles.line} />
);

interface ProgressRingProps {
  readonly label: string;
  /** From 0 to 1; the ring turns only while nobody knows. */
  readonly share?: number;
  /** Pixels. */
  readonly size?: number;
}

export function ProgressRing({ label, share, size = 16 }: ProgressRingProps) {
  // Compared with undefined because 0 is a known share: it gives a still, empty ring. An unknown
  // one gets no value attributes, which marks it as indeterminate.
  const isKnown = share !== undefined;
  return (
    <span
      role="progressbar"
      aria-label={label}
      {...(isKnown && valueAttrs(share))}
      className={`${styles.ring} ${isKnown ? '' : styles.turning}`}
    >
      <svg width={size} height={size} viewBox="0 0 24 24" aria-hidden="true">
        <circle cx="12" cy="12" r="10" />
        <circle cx="12" cy="12" r="10" pathLength="1" className={styles.done} />
      </svg>
    </span>
  );
}

import styles from './AdBadge.module.css';

/** Near its end an advertisement says so. */
const LAST_SECONDS_MS = 5000;

/** Counts down an advertisement. */
export function AdBadge({ remainingMs }: { readonly remainingMs: number | null }) {
  const isEnding = remainingMs !== null && remainingMs <= LAST_SECONDS_MS;
  return (
    <p className={`${styles.badge} ${isEnding ? styles.ending : ''}`}>
      广告
      {remainingMs !== null && <span>{Math.max(0, Math.ceil(remainingMs / 1000))}</span>}
    </p>
  );
}

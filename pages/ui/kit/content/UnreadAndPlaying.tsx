import styles from './UnreadAndPlaying.module.css';

/** New, or not seen yet. */
export const UnreadDot = ({ label = '未读' }: { readonly label?: string }) => (
  <span role="img" aria-label={label} className={styles.dot} />
);

/** Playing now. */
export const PlayingMark = ({ label = '正在放' }: { readonly label?: string }) => (
  <span role="img" aria-label={label} className={styles.wave}>
    <i />
    <i />
    <i />
  </span>
);

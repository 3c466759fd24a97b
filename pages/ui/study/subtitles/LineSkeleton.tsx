import styles from './LineSkeleton.module.css';

/** Pixels: the upper and the lower bar of each word. */
const WORDS = [
  [56, 40],
  [104, 0],
  [80, 56],
  [64, 0],
  [40, 0],
] as const;

/** Stands for the first line until the subtitles are there. */
export const LineSkeleton = () => (
  <div role="status" aria-label="字幕加载中" className={styles.line}>
    {WORDS.map(([upper, lower]) => (
      <span key={upper}>
        <i style={{ width: upper }} />
        <i style={{ width: lower }} />
      </span>
    ))}
  </div>
);

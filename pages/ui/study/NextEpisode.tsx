/*
 * Shows the coming episode with its seconds left and offers to cancel or start it; the count comes
 * from `next`, as no timer runs here.
 */
import { localizeWith } from '../../../src/i18n';
import { Button } from '../kit';
import type { FilmSource, FilmState } from './filmSource';
import styles from './NextEpisode.module.css';

interface NextEpisodeProps extends Pick<FilmSource, 'cancelNext' | 'playNext'> {
  /**
   * Never null here: the parent draws the notice only while an episode is due.
   */
  readonly next: NonNullable<FilmState['nextUp']>;
}

/** Counts down to the next episode. */
export const NextEpisode = ({ next, cancelNext, playNext }: NextEpisodeProps) => (
  <div role="status" className={styles.notice}>
    <span>{localizeWith('下一集 {s} · {s1} 秒', { s: next.label, s1: next.left })}</span>
    <Button size="small" kind="quiet" onClick={cancelNext}>
      取消
    </Button>
    <Button size="small" kind="primary" onClick={playNext}>
      现在放
    </Button>
  </div>
);

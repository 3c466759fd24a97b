import { Button } from '../kit';
import type { FilmSource, FilmState } from './filmSource';
import styles from './NextEpisode.module.css';

interface NextEpisodeProps extends Pick<FilmSource, 'cancelNext' | 'playNext'> {
  readonly next: NonNullable<FilmState['nextUp']>;
}

/** Counts down to the next episode. */
export const NextEpisode = ({ next, cancelNext, playNext }: NextEpisodeProps) => (
  <div role="status" className={styles.notice}>
    <span>{`下一集 ${next.label} · ${next.left} 秒`}</span>
    <Button size="small" kind="quiet" onClick={cancelNext}>
      取消
    </Button>
    <Button size="small" kind="primary" onClick={playNext}>
      现在放
    </Button>
  </div>
);

import { Button } from '../kit';
import type { LocalPlayerState, StudiedFilm } from '../local';
import styles from './NextEpisode.module.css';

interface NextEpisodeProps {
  readonly next: NonNullable<LocalPlayerState['nextUp']>;
  readonly session: Pick<StudiedFilm['session'], 'cancelNext' | 'playNext'>;
}

/** Counts down to the next episode. */
export const NextEpisode = ({ next: { label, left }, session }: NextEpisodeProps) => (
  <div role="status" className={styles.notice}>
    <span>{`下一集 ${label} · ${left} 秒`}</span>
    <Button size="small" kind="quiet" onClick={session.cancelNext}>
      取消
    </Button>
    <Button size="small" kind="primary" onClick={session.playNext}>
      现在放
    </Button>
  </div>
);

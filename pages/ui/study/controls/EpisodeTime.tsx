/*
 * Shows the time played, the duration and the number of the current line among all lines.
 */
import { formatDuration } from '../../../../src/core/minutesAndSeconds';
import { type PlayedMedia, useMediaTime } from '../../kit';
import { useStudyState } from '../../session';
import styles from './StudyControls.module.css';

/** Follows the clock, so that the bar around it need not. */
export function EpisodeTime({ media }: { readonly media: PlayedMedia }) {
  // The duration may not be a finite number, for example NaN before a media element has its
  // metadata; dashes stand in for it then.
  const { t, d } = useMediaTime(media);
  // Counted from zero and negative when no line is active: 4 of 120 lines shows as "5/120", and -1
  // as "–/120".
  const active = useStudyState(({ list }) => list.active);
  const count = useStudyState(({ list }) => list.cues.length);
  return (
    <p className={styles.time} data-no-i18n="">
      <b>{formatDuration(t)}</b> / {Number.isFinite(d) ? formatDuration(d) : '--:--'}
      <span className={styles.line}>{`${active < 0 ? '–' : active + 1}/${count}`}</span>
    </p>
  );
}

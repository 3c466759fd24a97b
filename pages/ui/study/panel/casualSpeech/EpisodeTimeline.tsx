/*
 * Draws the whole episode as a track: a played part, a head at its end and one button per line at
 * the line's start. The positions are percentages of the duration from percentOf, so the track can
 * have any width. Nothing is stored here; a click hands the line itself to onPlay, and the head
 * moves when the caller passes another seenMs.
 */
import { formatClock } from '../../../../../src/core/minutesAndSeconds';
import type { ExpressionLine } from '../../../session';
import styles from './EpisodeTimeline.module.css';
import { percentOf } from './percentOf';

interface EpisodeTimelineProps {
  readonly lines: readonly ExpressionLine[];
  readonly durationMs: number;
  readonly seenMs: number;
  readonly onPlay: (line: ExpressionLine) => void;
}

/** Where in the episode an expression is said. */
export function EpisodeTimeline({ lines, durationMs, seenMs, onPlay }: EpisodeTimelineProps) {
  const duration = formatClock(durationMs);
  // Serves as the width of the played part and as the place of the head, so the two meet. For
  // 90000 ms of 1200000 it is 7.5%; with a duration of 0 percentOf gives 0.
  const played = `${percentOf(seenMs, durationMs)}%`;
  return (
    // biome-ignore lint/a11y/useSemanticElements: there is no form around the buttons
    <div role="group" aria-label={`整集时间轴，共 ${duration}`} className={styles.timeline}>
      <div className={styles.track}>
        <i className={styles.played} style={{ width: played }} />
        <i className={styles.head} style={{ insetInlineStart: played }} />
        {lines.map((line) => (
          <button
            key={line.index}
            type="button"
            aria-label={`跳到 ${formatClock(line.begin)}`}
            title={`跳到 ${formatClock(line.begin)}`}
            className={styles.dot}
            style={{ insetInlineStart: `${percentOf(line.begin, durationMs)}%` }}
            onClick={() => onPlay(line)}
          />
        ))}
      </div>
      <div aria-hidden="true" className={styles.ends}>
        <span>0:00</span>
        <span>{duration}</span>
      </div>
    </div>
  );
}

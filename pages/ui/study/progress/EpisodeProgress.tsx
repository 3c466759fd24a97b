import { cueIndexAt } from '../../../../src/core/cueAtTime';
import { type FileTime, toSubtitleTime } from '../../../../src/core/times';
import { type PlayedMedia, useMediaTime } from '../../kit';
import { useStudyState } from '../../session';
import { ProgressBar } from './ProgressBar';
import { progressMarksOf } from './timelineMarks';

const knownMs = (seconds: number) => (Number.isFinite(seconds) && seconds > 0 ? seconds * 1000 : 0);

/** Follows the clock, so that the bar around it need not. */
export function EpisodeProgress({
  media,
  hasMarks,
  offsetMs = 0,
}: {
  readonly media: PlayedMedia;
  /** How much later the subtitles show than they say. */
  readonly offsetMs?: number;
  /** Shows where casual speech and saved lines are. */
  readonly hasMarks: boolean;
}) {
  const { t, d } = useMediaTime(media);
  const list = useStudyState((state) => state.list);
  const display = useStudyState((state) => state.display);
  const durationMs = knownMs(d);
  const textAt = (time: FileTime) =>
    list.cues[cueIndexAt(list.cues, toSubtitleTime(time, offsetMs))]?.text;
  return (
    <ProgressBar
      nowMs={t * 1000}
      durationMs={durationMs}
      textAt={list.masked ? undefined : textAt}
      marks={
        hasMarks
          ? progressMarksOf({ list, display }, durationMs || (list.cues.at(-1)?.end ?? 0), offsetMs)
          : []
      }
      onSeek={(ms) => {
        media.currentTime = ms / 1000;
      }}
    />
  );
}

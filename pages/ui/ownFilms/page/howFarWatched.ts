// What the lists tell about how far an episode was watched.
import { formatDuration } from '../../../../src/core/minutesAndSeconds';
import { resumePosition } from '../../../../src/core/whereToGoOn';
import { minutesLabel, minutesLeft } from '../../items';
import type { LocalEpisode } from '../filmRecords';
import { convertingText } from '../player/sound/filmSound';

export type Watched = Pick<LocalEpisode, 'ms' | 'durationMs' | 'done'>;

/** Where to go on, in seconds; 0 when that is the beginning. */
const resumeAt = ({ ms, durationMs }: Watched) =>
  resumePosition(ms / 1000, durationMs && durationMs / 1000);

export const isUnwatched = ({ ms, done }: Watched): boolean => !done && ms === 0;

/** From 0 to 1. */
export function watchedShare({ ms, durationMs, done }: Watched): number {
  if (done) return 1;
  return durationMs ? Math.min(1, ms / durationMs) : 0;
}

/**
 * "24 分", "看完了", "看到 12:30": what of these is true. `converted` is the percent of its sound, while
 * that is being converted.
 */
export function progressTexts(watched: Watched, converted?: number): readonly string[] {
  const { durationMs, done } = watched;
  const at = resumeAt(watched);
  return [
    ...(converted === undefined ? [] : [convertingText(converted)]),
    ...(durationMs ? [minutesLabel(durationMs / 1000)] : []),
    ...(done ? ['看完了'] : []),
    ...(at > 0 ? [`看到 ${formatDuration(at)}`] : []),
  ];
}

/** What the button that plays it says. */
export function playButtonTexts(watched: Watched): readonly string[] {
  const { durationMs, done } = watched;
  const at = resumeAt(watched);
  // Who went back in a finished film goes on from there.
  if (at === 0) return [done ? '重看' : '开始看'];
  return ['接着看', ...(durationMs ? [minutesLeft(durationMs / 1000 - at)] : [])];
}

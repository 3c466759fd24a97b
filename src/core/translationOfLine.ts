import type { Cue } from './cue';
import { lastCueBegunBy } from './cueAtTime';
import type { SubtitleTime } from './times';

/** A translation belongs to a line when they share this much time, or half of its own. */
const SHARED_MS = 200;

/** The cue that shares most time with a span: it pairs a translation with its line. */
export function overlappingCue(
  cues: readonly Cue[],
  begin: SubtitleTime,
  end: SubtitleTime,
): number {
  let [best, most] = [-1, 0];
  for (let index = lastCueBegunBy(cues, end - 1); index >= 0; index--) {
    const cue = cues[index] as Cue;
    const shared = Math.min(end, cue.end) - Math.max(begin, cue.begin);
    if (shared > most) [best, most] = [index, shared];
  }
  return most >= Math.min(SHARED_MS, (end - begin) / 2) ? best : -1;
}

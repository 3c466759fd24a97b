import type { SubtitleTime } from './times';

const LOOK_MS = 60_000;

/**
 * Whether the learner only looks a line up: so near to it, what plays says nothing of how far they
 * have come. `line` is null where none was looked up.
 */
export const isLookAt = (line: SubtitleTime | null, now: SubtitleTime): boolean =>
  line !== null && Math.abs(now - line) < LOOK_MS;

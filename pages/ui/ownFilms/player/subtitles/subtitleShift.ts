import { clamp } from '../../../../../src/core/clamp';
import type { LocalEpisode } from '../../localLibrary';

/** Subtitles can be moved this far either way. */
const FARTHEST_MS = 600_000;

export const movedShift = (shiftMs: number, byMs: number): number =>
  clamp(shiftMs + byMs, -FARTHEST_MS, FARTHEST_MS);

/** An episode that was never moved begins like the one moved last: they often come from one place. */
export const shiftAtOpening = (
  record: Pick<LocalEpisode, 'offsetMs'> | null,
  lastMs: number,
): number => record?.offsetMs ?? lastMs;

// How subtitles are moved that come too early or too late.

import { clamp } from '../../core/clamp';

/** One press moves them so far, and its button says so. */
export const SHIFT_STEP = {
  ms: 100,
  earlier: '字幕提前 0.1 秒',
  later: '字幕推后 0.1 秒',
} as const;

/** They can be moved this far either way. */
const FARTHEST_MS = 600_000;

export const movedShift = (shiftMs: number, byMs: number): number =>
  clamp(shiftMs + byMs, -FARTHEST_MS, FARTHEST_MS);

/** An episode that was never moved begins like the one moved last: they often come from one place. */
export const shiftAtOpening = (
  record: { readonly offsetMs?: number } | null,
  lastMs: number,
): number => record?.offsetMs ?? lastMs;

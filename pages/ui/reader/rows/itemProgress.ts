/*
 * Turns a playing position into a percentage that keeps "not begun" and "finished" apart from all
 * between.
 */
import type { ReaderItem } from '../../../../src/reader/records';

export interface ItemProgress {
  /** Percent; null before it was begun. */
  readonly percent: number | null;
  readonly isDone: boolean;
}

export function itemProgress({
  positionSec,
  durationSec,
  finishedAt,
}: Pick<ReaderItem, 'positionSec' | 'durationSec' | 'finishedAt'>): ItemProgress {
  if (finishedAt !== null) return { percent: 100, isDone: true };
  if (positionSec <= 0 || !durationSec) return { percent: null, isDone: false };
  const percent = Math.round((positionSec / durationSec) * 100);
  // Of 3600 seconds, 3 round to 0 but give 1, and 3590 round to 100 but give 99.
  return { percent: Math.min(99, Math.max(1, percent)), isDone: false };
}

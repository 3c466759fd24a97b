// How much of an item was heard or read, and how much is left.
import type { ReaderItem } from '../../../src/reader/records';
import { minutesLabel } from './lengths';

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
  return { percent: Math.min(99, Math.max(1, percent)), isDone: false };
}

/** For the foot of a picture, from 0 to 1; null where it has hardly begun, or hardly anything is left. */
export function shownProgress({
  positionSec,
  durationSec,
  finishedAt,
}: Pick<ReaderItem, 'positionSec' | 'durationSec' | 'finishedAt'>): number | null {
  const share = durationSec && finishedAt === null ? positionSec / durationSec : 0;
  return share > 0.02 && share < 0.98 ? share : null;
}

/** There is a place to go on from. */
export const isBegun = ({
  positionSec,
  finishedAt,
}: Pick<ReaderItem, 'positionSec' | 'finishedAt'>): boolean =>
  positionSec > 0 && finishedAt === null;

/** Seconds that are left of an item that was begun. */
export function remainingSeconds(
  item: Pick<ReaderItem, 'positionSec' | 'durationSec' | 'finishedAt'>,
): number | null {
  const { positionSec, durationSec } = item;
  return isBegun(item) && durationSec ? Math.max(0, durationSec - positionSec) : null;
}

/** How that is said everywhere, also of films that the learner has. */
export const minutesLeft = (leftSec: number): string => `剩 ${minutesLabel(leftSec)}`;

/** How many sentences of an article were read. */
export const readLinesLabel = ({
  positionSec,
  durationSec,
}: Pick<ReaderItem, 'positionSec' | 'durationSec'>): string =>
  `读到 ${Math.round(positionSec)}/${durationSec ?? 0} 句`;

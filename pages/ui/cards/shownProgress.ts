import type { ReaderItem } from '../../../src/reader/records';

/** From 0 to 1; null where it has hardly begun, or hardly anything is left. */
export function shownProgress({
  positionSec,
  durationSec,
  finishedAt,
}: Pick<ReaderItem, 'positionSec' | 'durationSec' | 'finishedAt'>): number | null {
  const share = durationSec && finishedAt === null ? positionSec / durationSec : 0;
  return share > 0.02 && share < 0.98 ? share : null;
}

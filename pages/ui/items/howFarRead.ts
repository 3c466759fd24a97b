import type { ReaderItem } from '../../../src/reader/records';

/** How many sentences of an article were read. */
export const readLinesLabel = ({
  positionSec,
  durationSec,
}: Pick<ReaderItem, 'positionSec' | 'durationSec'>): string =>
  `读到 ${Math.round(positionSec)}/${durationSec ?? 0} 句`;

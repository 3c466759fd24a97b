import type { ReaderItem } from '../../../../src/reader/records';

export interface LeadItem {
  readonly item: ReaderItem;
  /** It was begun. */
  readonly isResumed: boolean;
}

/** The item to go on with: what plays, what was begun, or else the newest. */
export function leadItem(
  items: readonly ReaderItem[],
  playingKey: string | undefined,
): LeadItem | null {
  const begun =
    items.find(({ key }) => key === playingKey) ??
    items.find(({ positionSec, finishedAt }) => positionSec > 0 && finishedAt === null);
  const item = begun ?? items[0];
  return item ? { item, isResumed: begun !== undefined } : null;
}

import type { ReaderItem } from '../../../../src/reader/records';

export interface LeadItem {
  readonly item: ReaderItem;
  /** It was begun. */
  readonly isResumed: boolean;
}

/** The item to go on with: what is in the player, what was begun, or else the newest. */
export function leadItem(
  items: readonly ReaderItem[],
  player: { readonly key: string | undefined; readonly isPlaying: boolean },
): LeadItem | null {
  const begun =
    items.find(
      ({ key, finishedAt }) =>
        // At its end there is nothing to go on with.
        key === player.key && (player.isPlaying || finishedAt === null),
    ) ?? items.find(({ positionSec, finishedAt }) => positionSec > 0 && finishedAt === null);
  const item = begun ?? items[0];
  return item ? { item, isResumed: begun !== undefined } : null;
}

import type { ReaderItem } from '../../../../src/reader/records';
import { isBegun } from '../../items';

export interface ItemToGoOnWith {
  readonly item: ReaderItem;
  /** It was begun. */
  readonly isResumed: boolean;
}

/** The item to go on with: what is in the player, what was begun, or else the newest. */
export function itemToGoOnWith(
  items: readonly ReaderItem[],
  player: { readonly key: string | undefined; readonly isPlaying: boolean },
): ItemToGoOnWith | null {
  const begun =
    items.find(
      ({ key, finishedAt }) =>
        // At its end there is nothing to go on with.
        key === player.key && (player.isPlaying || finishedAt === null),
    ) ?? items.find(isBegun);
  const item = begun ?? items[0];
  return item ? { item, isResumed: begun !== undefined } : null;
}

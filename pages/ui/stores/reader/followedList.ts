import type { Bridge } from '../../../../src/bridge/channels';
import type { ItemQuery, PlacedItem, ReaderItem } from '../../../../src/reader/records';
import { createNewest } from '../../../../src/state/newest';
import { createSerialQueue } from '../../../../src/state/serialQueue';
import { applyItemChanges } from './applyItemChanges';

interface Followed {
  readonly name: string;
  readonly version: number | null;
  readonly items: readonly ReaderItem[];
  /** Changes that have come already; the list takes all of them or none. */
  readonly removed: readonly string[];
  readonly put: readonly PlacedItem[];
  readonly hasMore: boolean;
}

const nameOf = (query: ItemQuery) => (query.list === 'source' ? query.key : query.list);

/**
 * A list of items that the host keeps, of which only what changed travels. A long new list is
 * there twice: its beginning at once, and the whole of it. A later reading ends the one before.
 */
export function createFollowedList(
  itemChanges: Bridge['reader']['itemChanges'],
): (query: ItemQuery) => AsyncGenerator<readonly ReaderItem[]> {
  const inTurn = createSerialQueue();
  let followed: Followed | null = null;
  const readings = createNewest();

  async function step(query: ItemQuery): Promise<Followed> {
    const before = followed?.name === nameOf(query) ? followed : null;
    const changes = await itemChanges(query, before?.version ?? null);
    const known = changes.isWhole ? null : before;
    const removed = [...(known?.removed ?? []), ...changes.removed];
    const put = [...(known?.put ?? []), ...changes.put];
    const items = known?.items ?? [];
    const { version, hasMore } = changes;
    const isReady = !hasMore || items.length === 0;
    followed = {
      name: nameOf(query),
      version,
      hasMore,
      ...(isReady
        ? { items: applyItemChanges(items, { removed, put }), removed: [], put: [] }
        : { items, removed, put }),
    };
    return followed;
  }

  return async function* read(query) {
    const isNewest = readings.begin();
    // A list in sight never shrinks to its beginning.
    let isNew = followed?.name !== nameOf(query);
    /** What an earlier reading left to come is older than this one. */
    let isCurrent = false;
    for (;;) {
      const { items, hasMore } = await inTurn(() => {
        isCurrent ||= followed?.name !== nameOf(query) || !followed.hasMore;
        return step(query);
      });
      // Two lists read in turns would each begin anew for ever.
      if (!isNewest()) return;
      const isWhole = isCurrent && !hasMore;
      if (isWhole || isNew) yield items;
      isNew = false;
      if (isWhole) return;
    }
  };
}

// Whose change stays where this machine and the account hold different ones: mostly the later one.
import { isOurPlaceFurther } from './placeOnTwoMachines';
import { type CloudItem, type PushedRow, syncKeyOf } from './syncApi';
import type { SyncMeta } from './syncMeta';
import type { SyncEntry, SyncSource } from './syncSource';

/**
 * A new title or length is no deed of the learner's, and takes back none that another machine has yet
 * to tell of: an unsubscribing, or how far an episode was heard.
 */
const CHANGED_BY_FEEDS = ['source', 'reader_progress'];

/** Answers for one run's traffic with the account. */
export function whichChangeWins({
  meta,
  aheadMs,
  readAt,
  hasPositions,
  itemOf,
  hashOf,
}: {
  readonly meta: SyncMeta;
  /** How far the server's clock is ahead of ours. */
  readonly aheadMs: number;
  /** When the items were read, in milliseconds. */
  readonly readAt: number;
  readonly hasPositions: SyncSource['hasPositions'];
  /** What this machine has, by its `syncKeyOf`. */
  readonly itemOf: (id: string) => (SyncEntry & { readonly hash: string | undefined }) | undefined;
  readonly hashOf: (kind: string, value: unknown) => string | undefined;
}) {
  // A change that cannot be sent keeps its time, also when the items have been compared by now.
  const { known, deleted, checkedAt } = meta;

  const serverTime = (at: number) => (at > 0 ? at + aheadMs : at);

  /** When a changed item was changed, by the server's clock. */
  function changeTime({ kind, key, at }: SyncEntry): number {
    if (hasPositions(kind)) return at;
    // What the account had at the last check was unchanged then, whatever the item itself says.
    const wasChecked =
      !CHANGED_BY_FEEDS.includes(kind) && known[syncKeyOf({ kind, key })] !== undefined;
    // It can bear the time of another machine, whose clock was ahead.
    return serverTime(Math.min(wasChecked ? Math.max(at, checkedAt) : at, readAt));
  }

  return {
    serverTime,
    changeTime,

    isOurLater(theirs: CloudItem): boolean {
      const id = syncKeyOf(theirs);
      const local = itemOf(id);
      const theirTime = Date.parse(theirs.updated_at);
      if (local) return local.hash !== known[id] && changeTime(local) > theirTime;
      return deleted[id] !== undefined && serverTime(deleted[id]) > theirTime;
    },

    /** Whether our change was made on top of the server's copy, whatever the clocks say. */
    isBasedOn(theirs: CloudItem, ours: PushedRow): boolean {
      const id = syncKeyOf(ours);
      if (!theirs.deleted) return hashOf(theirs.kind, theirs.value) === known[id];
      const { cursor, kinds: read } = meta.place;
      const isSeen = !(Date.parse(theirs.synced_at) > Date.parse(cursor ?? ''));
      // It was made anew after the deletion had arrived here, unless nobody ever changed it.
      const wasMade = (itemOf(id)?.at ?? 0) > 0;
      return wasMade && isSeen && cursor !== null && read.includes(theirs.kind);
    },

    /** Whether it is a place that stays though the server's copy is the later one. */
    isFurther(theirs: CloudItem, ours: PushedRow): boolean {
      const { checkedAt: last } = meta;
      const since = last > 0 ? serverTime(last) : Date.parse(theirs.updated_at);
      const isNew = Date.parse(ours.updated_at) > since;
      return isNew && isOurPlaceFurther(theirs, ours);
    },
  };
}

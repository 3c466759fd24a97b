/*
 * Gives the play queue its shape and builds it from data that can't be relied on. What storage
 * returns passes through readPlayQueue, which checks it entry by entry with readEntry, so one
 * damaged entry drops out while the others stay. Entries for new episodes and videos come from
 * queueEntryOf instead, which takes typed items and checks only their kind.
 */
import { isFlag, isOneOf, isRecord } from '../../../../src/outsideData/checks';
import type { ReaderItem } from '../../../../src/reader/records';
import { QUEUE_AT_FIRST } from '../../../../src/settings/allDefaults';
import { itemImageOf } from '../../items';
import { MOST_PLAYED } from './playedEntriesKept';

const KINDS = ['episode', 'youtube', 'local'] as const;

export interface PlayQueueEntry {
  /** An episode, a video of a subscription, or a film of this machine. */
  readonly kind: (typeof KINDS)[number];
  /** The item's key, or the film's id. */
  readonly key: string;
  readonly title: string;
  readonly sourceTitle: string;
  readonly image: string | null;
  readonly durationSec: number | null;
}

export interface PlayQueueRecord {
  readonly now: PlayQueueEntry | null;
  readonly next: readonly PlayQueueEntry[];
  /** The latest first. */
  readonly played: readonly PlayQueueEntry[];
  /** The next entry begins when one has ended. */
  readonly autoNext: boolean;
  /** The next episodes are transcribed before their turn. */
  readonly prepAhead: boolean;
}

export const EMPTY_QUEUE: PlayQueueRecord = {
  now: null,
  next: [],
  played: [],
  ...QUEUE_AT_FIRST,
};

/**
 * Kind, key and title are required, and without them the entry is null. The other fields have
 * fallbacks, so a missing image doesn't cost the entry.
 */
function readEntry(stored: unknown): PlayQueueEntry | null {
  if (!isRecord(stored) || !isOneOf(KINDS, stored.kind)) return null;
  const { kind, key, title, sourceTitle, image, durationSec } = stored;
  if (typeof key !== 'string' || typeof title !== 'string') return null;
  return {
    kind,
    key,
    title,
    sourceTitle: typeof sourceTitle === 'string' ? sourceTitle : '',
    image: typeof image === 'string' ? image : null,
    durationSec: typeof durationSec === 'number' ? durationSec : null,
  };
}

/**
 * Null becomes an empty array, which flatMap leaves out: two good entries around a bad one give a
 * list of two.
 */
const readEntries = (stored: unknown) =>
  (Array.isArray(stored) ? stored : []).flatMap((entry) => readEntry(entry) ?? []);

/**
 * The store's fallback of null ends here as EMPTY_QUEUE. Played entries stand latest first, so the
 * slice cuts off the oldest.
 */
export function readPlayQueue(stored: unknown): PlayQueueRecord {
  if (!isRecord(stored)) return EMPTY_QUEUE;
  const { autoNext, prepAhead } = stored;
  return {
    now: readEntry(stored.now),
    next: readEntries(stored.next),
    played: readEntries(stored.played).slice(0, MOST_PLAYED),
    autoNext: isFlag(autoNext) ? autoNext : QUEUE_AT_FIRST.autoNext,
    prepAhead: isFlag(prepAhead) ? prepAhead : QUEUE_AT_FIRST.prepAhead,
  };
}

/** Articles are never queued. */
export function queueEntryOf(
  item: Pick<ReaderItem, 'kind' | 'key' | 'title' | 'sourceTitle' | 'durationSec'> &
    Pick<ReaderItem, 'imageUrl' | 'sourceImage'>,
): PlayQueueEntry | null {
  if (item.kind === 'article') return null;
  const { key, title, sourceTitle, durationSec } = item;
  return {
    kind: item.kind === 'video' ? 'youtube' : 'episode',
    key,
    title,
    sourceTitle,
    durationSec,
    image: itemImageOf(item),
  };
}

import { isRecord, isTextList } from '../../../src/outsideData/checks';

import type { ReadingPlace } from './newRows';

export type SyncDecision = 'merge' | 'paused';

/** What the sync remembers of one account. Items go by their `syncKeyOf`. */
export interface SyncMeta {
  readonly userId: string;
  /** Whether this machine's data joins the account's; null until that is settled. */
  decision: SyncDecision | null;
  place: ReadingPlace;
  /** Hash of the value last exchanged, in its outgoing form. */
  readonly known: Record<string, string>;
  /** The same values themselves, of records whose members are merged. */
  readonly copies: Record<string, unknown>;
  /**
   * What was about to be stored here: hashes, empty for deletions. After a break it tells the
   * account's changes, which may have been stored, from the user's.
   */
  incoming: Record<string, string>;
  /** When items were deleted here, in milliseconds, until the server knows. */
  readonly deleted: Record<string, number>;
  v: number;
  /** The account's settings were taken over once. */
  adopted: boolean;
  /** When this machine's items were last compared with `known`; 0 for never. */
  checkedAt: number;
  /** The newest round that the reader's database must have seen. */
  round: number;
  /** The version of the application that read the account's table. */
  readBy: string;
}

/** Records before this version hold hashes of whole values. */
export const SYNC_META_VERSION = 2;

const recordOf = <T>(stored: unknown): Record<string, T> =>
  isRecord(stored) ? (stored as Record<string, T>) : {};

const textOrNull = (value: unknown) => (typeof value === 'string' ? value : null);

function readPlace(stored: unknown): ReadingPlace {
  const { cursor, kinds, completeTo, lookedBackFrom, lookedBackAt } = recordOf<unknown>(stored);
  return {
    cursor: textOrNull(cursor),
    kinds: isTextList(kinds) ? kinds : [],
    completeTo: textOrNull(completeTo),
    lookedBackFrom: textOrNull(lookedBackFrom),
    lookedBackAt: typeof lookedBackAt === 'number' ? lookedBackAt : 0,
  };
}

/** Whose record it is; empty when there is none. */
export const userIdOf = (stored: unknown): string =>
  isRecord(stored) && typeof stored.userId === 'string' ? stored.userId : '';

/** The record of this user. Another one's does not count. */
export function readSyncMeta(stored: unknown, userId: string): SyncMeta {
  const isOwn = isRecord(stored) && userIdOf(stored) === userId;
  const meta: Record<string, unknown> = isOwn ? stored : { v: SYNC_META_VERSION, round: 0 };
  const { decision, place, known, copies, incoming, deleted, v, adopted, checkedAt } = meta;
  const { round, readBy } = meta;
  return {
    userId,
    decision: decision === 'merge' || decision === 'paused' ? decision : null,
    place: readPlace(place),
    known: recordOf(known),
    copies: recordOf(copies),
    incoming: recordOf(incoming),
    deleted: recordOf(deleted),
    v: v === SYNC_META_VERSION ? v : 1,
    adopted: adopted === true,
    checkedAt: typeof checkedAt === 'number' ? checkedAt : 0,
    // Earlier versions didn't count. What they have exchanged counts as the first round.
    round: typeof round === 'number' ? round : 1,
    readBy: typeof readBy === 'string' ? readBy : '',
  };
}

/** Treats a kind as never exchanged. */
export function forgetKind({ known, copies, deleted }: SyncMeta, kind: string): void {
  for (const record of [known, copies, deleted]) {
    for (const id of Object.keys(record)) if (id.startsWith(`${kind}\u0000`)) delete record[id];
  }
}

/** Lets the next reading of the account's table begin at its start. */
export function forgetPlace(meta: SyncMeta): void {
  meta.place = { ...meta.place, cursor: null };
}

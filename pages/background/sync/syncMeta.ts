import { isRecord, isTextList } from '../../../src/state/checks';

export type SyncDecision = 'merge' | 'paused';

/** What the sync remembers of one account. Items go by their `syncKeyOf`. */
export interface SyncMeta {
  readonly userId: string;
  /** Whether this machine's data joins the account's; null until that is settled. */
  decision: SyncDecision | null;
  /** The newest `synced_at` seen. */
  cursor: string | null;
  /** Everything that was stored before this time has been read for certain. */
  settled: string | null;
  /** When that was found out, in milliseconds. */
  settledAt: number;
  /** What was read up to the cursor. A kind that joins later is read from its beginning. */
  kinds: readonly string[];
  /** Hash of the value last exchanged, in its outgoing form. */
  readonly known: Record<string, string>;
  /** When items were deleted here, in milliseconds, until the server knows. */
  readonly deleted: Record<string, number>;
  v: number;
  /** The account's settings were taken over once. */
  adopted: boolean;
  /** When this machine's items were last compared with `known`; 0 for never. */
  checkedAt: number;
}

/** Records before this version hold hashes of whole values. */
export const SYNC_META_VERSION = 2;

const recordOf = <T>(stored: unknown): Record<string, T> =>
  isRecord(stored) ? (stored as Record<string, T>) : {};

/** The record of this user. Another one's does not count. */
export function readSyncMeta(stored: unknown, userId: string): SyncMeta {
  const isOwn = isRecord(stored) && stored.userId === userId;
  const meta: Record<string, unknown> = isOwn ? stored : { v: SYNC_META_VERSION };
  const { decision, cursor, settled, settledAt, kinds, known, deleted, v, adopted, checkedAt } =
    meta;
  return {
    userId,
    decision: decision === 'merge' || decision === 'paused' ? decision : null,
    cursor: typeof cursor === 'string' ? cursor : null,
    settled: typeof settled === 'string' ? settled : null,
    settledAt: typeof settledAt === 'number' ? settledAt : 0,
    kinds: isTextList(kinds) ? kinds : [],
    known: recordOf(known),
    deleted: recordOf(deleted),
    v: v === SYNC_META_VERSION ? v : 1,
    adopted: adopted === true,
    checkedAt: typeof checkedAt === 'number' ? checkedAt : 0,
  };
}

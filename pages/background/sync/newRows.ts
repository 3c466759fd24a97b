import type { CloudItem, SyncApi } from './syncApi';

/** How far the account's table has been read, by the times that the server gave its rows. */
export interface ReadingPlace {
  /** The newest `synced_at` seen; null before the first reading. */
  readonly cursor: string | null;
  /** What was read up to the cursor. */
  readonly kinds: readonly string[];
  /** Rows up to this time will not turn up any more. */
  readonly completeTo: string | null;
  /** The cursor after the last look back, and when that ended, in milliseconds by our clock. */
  readonly lookedBackFrom: string | null;
  readonly lookedBackAt: number;
}

export interface NewRowsReader {
  /** The new place counts as soon as the rows have been taken in. */
  read(
    token: string,
    place: ReadingPlace,
    kinds: readonly string[],
  ): Promise<{ readonly rows: readonly CloudItem[]; readonly place: ReadingPlace }>;
}

/**
 * Rows get their time before others can see them, so one can turn up behind the cursor this late.
 * It may also be an item that stood after the cursor before.
 */
const LATENESS_MS = 60_000;

const UNREAD = { cursor: null, completeTo: null, lookedBackFrom: null, lookedBackAt: 0 };

const timeOf = (stamp: string | null | undefined) => (stamp ? Date.parse(stamp) : 0);
const laterOf = (a: string | null, b: string | null) => (timeOf(a) > timeOf(b) ? a : b);

/**
 * Finds what is new in the account's table. What was read is read once more a minute later at the
 * earliest, since only then nothing can turn up among it.
 */
export function createNewRowsReader(api: Pick<SyncApi, 'pull'>, now: () => number): NewRowsReader {
  return {
    async read(token, place, kinds) {
      // A kind that joins is read from its beginning, and then the others are too.
      const isCovered = place.cursor !== null && kinds.every((kind) => place.kinds.includes(kind));
      const { cursor, completeTo, lookedBackFrom, lookedBackAt } = isCovered ? place : UNREAD;
      const begunAt = now();
      const sinceLookMs = begunAt - lookedBackAt;
      // A clock that was set back tells nothing, and a look too many does no harm.
      const looksBack = sinceLookMs < 0 || sinceLookMs >= LATENESS_MS;

      const rows = await api.pull(token, looksBack ? completeTo : cursor, kinds);
      const newest = laterOf(rows.at(-1)?.synced_at ?? null, cursor);
      if (!looksBack) return { rows, place: { ...place, cursor: newest, kinds } };

      const endedAt = now();
      const tookMs = Math.max(0, endedAt - begunAt);
      const settled = newest && new Date(timeOf(newest) - tookMs - LATENESS_MS).toISOString();
      const wasSettled = sinceLookMs >= LATENESS_MS ? lookedBackFrom : completeTo;
      return {
        rows,
        place: {
          cursor: newest,
          kinds,
          completeTo: laterOf(wasSettled, settled),
          lookedBackFrom: newest,
          lookedBackAt: endedAt,
        },
      };
    },
  };
}

import { type CloudItem, type SyncApi, syncKeyOf } from './syncApi';

/** How far the account's table has been read, by the times that the server gave its rows. */
export interface ReadingPlace {
  /** The newest `synced_at` seen; null before the first reading. */
  readonly cursor: string | null;
  /** What was read up to the cursor. */
  readonly kinds: readonly string[];
  /** Of the rows up to this time none is missing. */
  readonly completeTo: string | null;
  /** The cursor after the last look back, and when that was, in milliseconds by our clock. */
  readonly lookedBackFrom: string | null;
  readonly lookedBackAt: number;
}

export interface NewRowsReader {
  /** The new place counts as soon as the rows have been taken in. */
  read(
    token: string,
    place: ReadingPlace,
    kinds: readonly string[],
    now: number,
  ): Promise<{ readonly rows: readonly CloudItem[]; readonly place: ReadingPlace }>;
}

/** Rows get their time before others can see them: one can turn up behind the cursor this late. */
const LATENESS_MS = 60_000;

const timeOf = (stamp: string | null | undefined) => (stamp ? Date.parse(stamp) : 0);
const laterOf = (a: string | null, b: string | null) => (timeOf(a) > timeOf(b) ? a : b);
const timesOf = (rows: readonly CloudItem[]) =>
  rows.map((row): [string, number] => [syncKeyOf(row), timeOf(row.synced_at)]);

/**
 * Finds what is new in the account's table. A minute after a reading at the earliest it also looks
 * back for rows that came late. Where it remembers the others, it need not read them again for that.
 */
export function createNewRowsReader(api: Pick<SyncApi, 'pull' | 'rowAt'>): NewRowsReader {
  /** Times of the rows after `completeTo`. They fit only the place at which they were noted. */
  let noted: { readonly place: ReadingPlace; readonly times: ReadonlyMap<string, number> } = {
    place: { cursor: null, kinds: [], completeTo: null, lookedBackFrom: null, lookedBackAt: 0 },
    times: new Map(),
  };
  const isNotedAt = ({ cursor, completeTo, kinds }: ReadingPlace) =>
    noted.place.cursor === cursor &&
    noted.place.completeTo === completeTo &&
    noted.place.kinds.join() === kinds.join();

  return {
    async read(token, place, kinds, now) {
      // A kind that joins is read from its beginning, and then the others are too.
      const isCovered = kinds.every((kind) => place.kinds.includes(kind));
      const cursor = isCovered ? place.cursor : null;
      const sinceLookMs = now - place.lookedBackAt;
      const looksBack = cursor === null || !(sinceLookMs >= 0 && sinceLookMs < LATENESS_MS);

      let rows = await api.pull(token, cursor, kinds);
      const known = cursor !== null && isNotedAt(place) ? noted.times : undefined;
      let times = new Map([...(known ?? []), ...timesOf(rows)]);

      async function isComplete() {
        const newest = timeOf(laterOf(cursor, rows.at(-1)?.synced_at ?? null));
        // A latecomer moves those behind it: then one of them stands where nothing can be yet.
        const next = await api.rowAt(token, place.completeTo, kinds, times.size);
        return next === undefined || timeOf(next.synced_at) > newest;
      }
      if (cursor !== null && looksBack && !(known && (await isComplete()))) {
        rows = await api.pull(token, place.completeTo, kinds);
        times = new Map(timesOf(rows));
      }

      const newest = laterOf(rows.at(-1)?.synced_at ?? null, cursor);
      const latest = newest && new Date(timeOf(newest) - LATENESS_MS).toISOString();
      const nextPlace: ReadingPlace = looksBack
        ? {
            cursor: newest,
            kinds,
            completeTo: laterOf(cursor && place.lookedBackFrom, latest),
            lookedBackFrom: newest,
            lookedBackAt: now,
          }
        : { ...place, cursor: newest, kinds };
      const completeTo = timeOf(nextPlace.completeTo);
      noted = {
        place: nextPlace,
        times: new Map([...times].filter(([, time]) => time > completeTo)),
      };
      return { rows, place: nextPlace };
    },
  };
}

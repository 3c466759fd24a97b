import type { BookRef, ShelfBook } from '../../../../src/reader/records';
import { loadOnce } from '../../../../src/state/loadOnce';

/** A recording: its number, its name in the archive, its text's number or 0, its seconds. */
export type LibrivoxRow = readonly [
  librivoxId: number,
  archiveId: string,
  gutenbergId: number,
  secs: number,
  aozoraUrl?: string,
];

export interface LibrivoxIndex {
  readonly byArchiveId: ReadonlyMap<string, LibrivoxRow>;
  /** The earliest recording of each text. */
  readonly byGutenbergId: ReadonlyMap<number, LibrivoxRow>;
}

/** Takes the rows in the order of their numbers. */
export const createLibrivoxIndex = (rows: readonly LibrivoxRow[]): LibrivoxIndex => ({
  byArchiveId: new Map(rows.map((row) => [row[1], row])),
  byGutenbergId: new Map(
    rows
      .filter(([, , gutenbergId]) => gutenbergId > 0)
      .toReversed()
      .map((row) => [row[2], row]),
  ),
});

/** The whole index has some 20,000 rows, so it is read when a shelf is first opened. */
export const loadLibrivoxIndex = loadOnce(async () => {
  const { books } = (await import('./librivoxIndex.generated.json')).default;
  return createLibrivoxIndex(books as unknown as readonly LibrivoxRow[]);
});

export const audioOf = ([librivoxId, , , secs]: LibrivoxRow): ShelfBook['audio'] => ({
  librivoxId,
  secs,
});

export function textOf([, , gutenbergId, , aozoraUrl]: LibrivoxRow): BookRef | null {
  if (gutenbergId > 0) return { gutenberg: gutenbergId };
  return aozoraUrl ? { aozora: aozoraUrl } : null;
}

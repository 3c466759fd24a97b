import { createStoredList, type FollowedList, type StoredList } from '../storage/storedList';

interface SavedRecord {
  readonly id: string;
  /** ISO 8601. */
  readonly savedAt: string;
}

/** Things the learner keeps, one record for each id. Every list it gives has the newest first. */
export interface SavedList<T extends SavedRecord> extends StoredList<T> {
  list(): Promise<readonly T[]>;
  /** Takes the place of the record with the same id. */
  save(record: T): Promise<T>;
  remove(id: string): Promise<void>;
  /**
   * Gives records the text that they lack, by id, with what is known about it. A text that is there
   * stays, even an empty one.
   */
  fillIn(texts: ReadonlyMap<string, string>, about?: Partial<T>): Promise<void>;
}

export const newestFirst = <T extends SavedRecord>(records: readonly T[]): readonly T[] =>
  records.toSorted((a, b) => Number(b.savedAt > a.savedAt) - Number(a.savedAt > b.savedAt));

export function createSavedList<T extends SavedRecord>(
  key: string,
  isRecord: (stored: unknown) => stored is T,
  /** The text that some records get only later. */
  lateText: keyof T & string,
  /** What the pages see of a record. The sync compares it as it is stored. */
  shown: (record: T) => T = (record) => record,
): SavedList<T> {
  const stored = createStoredList(key, (entry) => (isRecord(entry) ? entry : null));
  const shownList = (records: readonly T[]) => newestFirst(records.map(shown));

  return {
    ...stored,
    list: async () => shownList(await stored.read()),
    // In turn, or a text that is just being filled in would bring a removed record back.
    save: (record) =>
      stored.inTurn(async () => {
        await stored.edit({ put: [record] });
        return record;
      }),
    remove: (id) => stored.inTurn(() => stored.edit({ remove: [id] })),
    fillIn: (texts, about) =>
      stored.inTurn(async () => {
        const put = (await stored.find([...texts.keys()])).flatMap((record) => {
          const text = record[lateText] === undefined && texts.get(record.id);
          return text ? { ...record, ...about, [lateText]: text } : [];
        });
        if (put.length > 0) await stored.edit({ put });
      }),
    follow(listener): FollowedList<T> {
      const followed = stored.follow((records) => listener(shownList(records)));
      return { ...followed, read: async () => shownList(await followed.read()) };
    },
  };
}

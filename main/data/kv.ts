/*
 * Stores JSON values as text in one SQLite table, keyed by area and key. Opening creates the
 * table, runs the schema steps, empties the `session` area and only then prepares the statements
 * that the methods share. Reads go through `getTexts`, with parsing as a separate step after it.
 * `set` and `remove` look up the stored text first, so that they can report old values and skip
 * what needs no write, while `editList` leaves the rebuilding of a list to SQL.
 */
import { existsSync } from 'node:fs';
import type { ListEdit } from '../../src/state/listEdit';
import type { KvChange, KvRecord, KvValueChange } from '../../src/storage/kvChange';
import type { Migration } from './database';
import { migrate } from './migrate';
import { openDatabase } from './sqlite';

export type { KvChange, KvRecord } from '../../src/storage/kvChange';

/** Small records by area and key. Everything runs at once, one transaction for each call. */
export interface KvStore {
  /** Null reads every key of the area. Keys that are not stored are left out. */
  get(area: string, keys: readonly string[] | null): KvRecord;
  /** The same as the JSON texts that are stored. */
  getTexts(area: string, keys: readonly string[] | null): Record<string, string>;
  /** The change it made, or null when everything was stored like this already. */
  set(area: string, items: KvRecord): KvChange | null;
  remove(area: string, keys: readonly string[]): KvChange | null;
  clear(area: string): KvChange | null;
  /** The entries with these ids of the list under a key. */
  findInList(area: string, key: string, ids: readonly string[]): unknown[];
  /** Changes some entries of a list, and makes the list when there is none. */
  editList(area: string, key: string, edit: ListEdit): KvChange | null;
  close(): void;
}

// Lists can be long. The database takes them apart by itself, so that no copy of them has to live here.
const ENTRIES = `json_each((
  select value from kv where area = ?1 and key = ?2 and json_type(value) = 'array'
)) where type = 'object' and value ->> 'id'`;
const GIVEN = 'select value from json_each(?4)';
/**
 * `?3` holds the ids to leave out. Entries that aren't objects fail the condition in `ENTRIES`, so
 * an edit drops them too.
 */
const OTHERS = `select value from ${ENTRIES} not in (select value from json_each(?3))`;

/**
 * `json(value)` keeps each entry an object, since `json_group_array` would otherwise store its
 * text as a quoted string. Without entries it gives `[]`, so a list that lost its last one stays
 * stored as an empty list.
 */
const replaceEntries = (entries: string) => `
  insert into kv values (?1, ?2, (select json_group_array(json(value)) from (${entries})))
  on conflict (area, key) do update set value = excluded.value
  returning json_array_length(value) as length`;

type Row = { readonly key: string; readonly value: string };

export const parseTexts = (texts: Readonly<Record<string, string>>): KvRecord =>
  Object.fromEntries(Object.entries(texts).map(([key, text]) => [key, JSON.parse(text)]));

export function openKvStore(file: string, migrations: readonly Migration[] = []): KvStore {
  // Asked before `openDatabase`, which creates a missing file and would make a new one look old.
  const existed = existsSync(file);
  const db = openDatabase(file);
  try {
    db.exec(`
      pragma journal_mode = wal;
      create table if not exists kv (
        area text not null, key text not null, value text not null, primary key (area, key)
      ) without rowid;
    `);
    migrate(db, file, existed, migrations);
    db.exec("delete from kv where area = 'session'");
  } catch (error) {
    db.close();
    throw error;
  }

  const one = db.prepare('select value from kv where area = ? and key = ?');
  const all = db.prepare('select key, value from kv where area = ?');
  const put = db.prepare(
    'insert into kv values (?, ?, ?) on conflict (area, key) do update set value = excluded.value',
  );
  const drop = db.prepare('delete from kv where area = ? and key = ?');

  const findEntries = db.prepare(
    `select value from ${ENTRIES} in (select value from json_each(?3))`,
  );
  const lengthOf = db.prepare(
    'select json_array_length(value) as length from kv where area = ? and key = ?',
  );
  const append = db.prepare(replaceEntries(`${OTHERS} union all ${GIVEN}`));
  // `limit` applies to the whole union, so with the given entries in front the old ones at the end
  // are cut first.
  const prepend = db.prepare(replaceEntries(`${GIVEN} union all ${OTHERS} limit ?5`));

  const find = (area: string, key: string) => one.get(area, key)?.value as string | undefined;
  const rowsOf = (area: string) => all.all(area) as unknown as Row[];

  /** Collects what `write` changed, in one transaction. */
  function change(
    area: string,
    write: (note: (key: string, change: KvValueChange) => void) => void,
  ) {
    const changes: [string, KvValueChange][] = [];
    // These transactions can't be nested, so `write` must not call a method that opens another. If
    // it throws, its writes are undone and no change is returned.
    db.transaction(() => write((key, made) => changes.push([key, made])));
    return changes.length > 0 ? { area, changes: Object.fromEntries(changes) } : null;
  }

  function remove(area: string, keys: readonly string[]) {
    return change(area, (note) => {
      for (const key of keys) {
        const stored = find(area, key);
        if (stored === undefined) continue;
        drop.run(area, key);
        note(key, { oldValue: JSON.parse(stored) });
      }
    });
  }

  function getTexts(area: string, keys: readonly string[] | null): Record<string, string> {
    if (!keys) return Object.fromEntries(rowsOf(area).map(({ key, value }) => [key, value]));
    return Object.fromEntries(
      keys.flatMap((key) => {
        const text = find(area, key);
        return text === undefined ? [] : [[key, text]];
      }),
    );
  }

  return {
    get: (area, keys) => parseTexts(getTexts(area, keys)),
    getTexts,
    set: (area, items) =>
      change(area, (note) => {
        for (const [key, value] of Object.entries(items)) {
          const text = JSON.stringify(value) as string | undefined;
          // `undefined` and functions have no JSON text and are skipped, whereas null is stored as
          // the text `null`.
          if (text === undefined) continue;
          const stored = find(area, key);
          // Texts are compared, so the same fields in another order count as a change.
          if (stored === text) continue;
          put.run(area, key, text);
          // Parsed back from the text, so that the change shows what was stored: `{ x: undefined
          // }` is told as `{}`.
          const newValue: unknown = JSON.parse(text);
          note(
            key,
            stored === undefined ? { newValue } : { oldValue: JSON.parse(stored), newValue },
          );
        }
      }),
    remove,
    clear: (area) =>
      remove(
        area,
        rowsOf(area).map((row) => row.key),
      ),
    findInList: (area, key, ids) =>
      findEntries
        .all(area, key, JSON.stringify(ids))
        .map(({ value }) => JSON.parse(value as string)),
    editList: (area, key, { put = [], remove = [], most }) =>
      db.transaction(() => {
        // A missing key and a value that isn't a list both count as 0.
        const before = Number(lengthOf.get(area, key)?.length ?? 0);
        // An entry that is put again is first taken out under its id, so it is replaced and not
        // doubled. Without `most` it moves to the end of the list, with it to the front.
        const gone = JSON.stringify([...put.map(({ id }) => id), ...remove]);
        const given = [area, key, gone, JSON.stringify(put)] as const;
        const after = most === undefined ? append.get(...given) : prepend.get(...given, most);
        const growth = Number(after?.length) - before;
        // Growth alone can't tell: replacing one entry leaves it at 0, so null needs an empty
        // `put` as well.
        if (put.length === 0 && growth === 0) return null;
        return { area, changes: { [key]: { edit: { put, remove, most, growth } } } };
      }),
    close: db.close,
  };
}

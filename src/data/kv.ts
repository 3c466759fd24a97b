/*
 * Keeps JSON values in one SQLite table under an area and a key, and tells the caller what each
 * write really changed. Opening creates the table, runs the migrations and empties the `session`
 * area before the statements are prepared. Sets and removals go through `change`, which gathers
 * old and new values inside a transaction and answers null when nothing differed. Clearing an area
 * is a removal of the keys it holds.
 */
import { existsSync } from 'node:fs';
import type { KvChange, KvRecord, KvValueChange } from '../bridge/channels/kv';
import type { Migration } from './database';
import { migrate } from './migrate';
import { openDatabase } from './sqlite';

export type { KvChange, KvRecord, KvValueChange } from '../bridge/channels/kv';
export { migrate } from './migrate';

/** Small records by area and key. Everything runs at once, one transaction for each call. */
export interface KvStore {
  /** Null reads every key of the area. Keys that are not stored are left out. */
  get(area: string, keys: readonly string[] | null): KvRecord;
  /** The change it made, or null when everything was stored like this already. */
  set(area: string, items: KvRecord): KvChange | null;
  remove(area: string, keys: readonly string[]): KvChange | null;
  clear(area: string): KvChange | null;
  close(): void;
}

type Row = { readonly key: string; readonly value: string };

export function openKvStore(file: string, migrations: readonly Migration[] = []): KvStore {
  // Asked before the database is opened: opening can create the file, and then the answer would
  // tell `migrate` nothing.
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
    // What is in the `session` area lasts until the next opening, also after a run that ended
    // without closing.
    db.exec("delete from kv where area = 'session'");
  } catch (error) {
    // The caller gets no store when opening fails, so nobody else could close this handle.
    db.close();
    throw error;
  }

  const one = db.prepare('select value from kv where area = ? and key = ?');
  const all = db.prepare('select key, value from kv where area = ?');
  const put = db.prepare(
    'insert into kv values (?, ?, ?) on conflict (area, key) do update set value = excluded.value',
  );
  const drop = db.prepare('delete from kv where area = ? and key = ?');

  // Undefined means that there is no row. A stored null is the text `null`, so the two stay apart.
  const find = (area: string, key: string) => one.get(area, key)?.value as string | undefined;
  const rowsOf = (area: string) => all.all(area) as unknown as Row[];

  /** Collects what `write` changed, in one transaction. */
  function change(
    area: string,
    write: (note: (key: string, change: KvValueChange) => void) => void,
  ) {
    const changes: [string, KvValueChange][] = [];
    db.transaction(() => write((key, made) => changes.push([key, made])));
    return changes.length > 0 ? { area, changes: Object.fromEntries(changes) } : null;
  }

  function remove(area: string, keys: readonly string[]) {
    return change(area, (note) => {
      for (const key of keys) {
        const stored = find(area, key);
        // A key that is listed twice is gone the second time, so its old value is noted once.
        if (stored === undefined) continue;
        drop.run(area, key);
        note(key, { oldValue: JSON.parse(stored) });
      }
    });
  }

  return {
    // An empty list is not null: it reads nothing.
    get(area, keys) {
      const rows = keys
        ? keys
            .map((key) => ({ key, value: find(area, key) }))
            .filter((row) => row.value !== undefined)
        : rowsOf(area);
      return Object.fromEntries(rows.map(({ key, value }) => [key, JSON.parse(value as string)]));
    },
    set: (area, items) =>
      change(area, (note) => {
        for (const [key, value] of Object.entries(items)) {
          const text = JSON.stringify(value) as string | undefined;
          // JSON has no text for undefined or a function. Such an item is skipped, and what was
          // stored under its key stays.
          if (text === undefined) continue;
          const stored = find(area, key);
          // Texts are compared, not values: the same members in another order count as a change.
          if (stored === text) continue;
          put.run(area, key, text);
          // Read back from the text, so that the change tells what a later `get` gives: a Date is
          // a string by then.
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
    close: db.close,
  };
}

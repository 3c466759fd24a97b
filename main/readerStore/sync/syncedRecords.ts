/*
 * Keeps settings and known phrases as rows of `sync_rows`, told apart by their kind, where
 * `syncRead` picks them up without a further step. A phrase is known for as long as its row
 * exists.
 */
import type { ReaderSetting } from '../../../src/reader/records';
import type { Database } from '../../data/database';

/** Reader settings and known phrases: small records that the account sync carries. */
export interface SyncedRecords {
  setting(name: string): ReaderSetting | null;
  saveSetting(name: string, value: ReaderSetting): void;
  /** The keys of the phrases marked known. */
  known(): string[];
  setKnown(key: string, isKnown: boolean): void;
}

export function createSyncedRecords(db: Database, now: () => number): SyncedRecords {
  const find = db.prepare('select value from sync_rows where kind = ? and key = ?');
  const keys = db.prepare('select key from sync_rows where kind = ?');
  const remove = db.prepare('delete from sync_rows where kind = ? and key = ?');
  const put = db.prepare(
    'insert or replace into sync_rows (kind, key, value, at) values (?, ?, ?, ?)',
  );

  return {
    // Null stands for a setting that was never saved; the caller has to bring the default.
    setting(name) {
      const row = find.get('reader_settings', name);
      return row ? JSON.parse(String(row.value)) : null;
    },
    saveSetting(name, value) {
      put.run('reader_settings', name, JSON.stringify(value), now());
    },
    known: () => keys.all('known').map((row) => String(row.key)),
    // Forgetting a phrase deletes its row instead of storing a false. Marking it once more
    // replaces the row and renews the time.
    setKnown(key, isKnown) {
      const at = now();
      if (isKnown) put.run('known', key, JSON.stringify({ at }), at);
      else remove.run('known', key);
    },
  };
}

import type { Database } from '../../../src/data/database';
import { migrate } from '../../../src/data/migrate';
import { openDatabase } from '../../../src/data/sqlite';
import { MIGRATIONS } from '../../../src/reader/schema';
import { addSyncRounds } from './syncRounds';

/** Opens an account's `reader.sqlite` with its schema up to date. */
export function openReaderDatabase(file: string): Database {
  const db = openDatabase(file);
  try {
    // A full disk or a copy that broke off can leave an empty file, which is as good as none.
    const hadTables = db.prepare('pragma schema_version').get()?.schema_version !== 0;
    db.exec('pragma journal_mode = wal; pragma foreign_keys = on');
    migrate(db, file, hadTables, MIGRATIONS);
    addSyncRounds(db, hadTables);
  } catch (error) {
    db.close();
    throw error;
  }
  return db;
}

import { existsSync } from 'node:fs';
import type { Database } from '../../../src/data/database';
import { migrate } from '../../../src/data/migrate';
import { openDatabase } from '../../../src/data/sqlite';
import { MIGRATIONS } from '../../../src/reader/schema';

/** Opens an account's `reader.sqlite` with its schema up to date. */
export function openReaderDatabase(file: string): Database {
  const existed = existsSync(file);
  const db = openDatabase(file);
  try {
    db.exec('pragma journal_mode = wal; pragma foreign_keys = on');
    migrate(db, file, existed, MIGRATIONS);
  } catch (error) {
    db.close();
    throw error;
  }
  return db;
}

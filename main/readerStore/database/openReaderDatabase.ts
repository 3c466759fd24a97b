import type { Database } from '../../data/database';
import { migrate } from '../../data/migrate';
import { openDatabase } from '../../data/sqlite';
import { createSourceStore } from '../subscriptions/sourceStore';
import { isDamage, isNotedDamaged, rebuildDatabase } from './damagedDatabase';
import { addOwn, mendStepCount } from './ownAdditions';
import { MIGRATIONS } from './schema';

function openUpToDate(file: string): Database {
  const db = openDatabase(file);
  try {
    // A full disk or a copy that broke off can leave an empty file, which is as good as none.
    const hadTables = db.prepare('pragma schema_version').get()?.schema_version !== 0;
    db.exec('pragma journal_mode = wal; pragma foreign_keys = on');
    mendStepCount(db);
    migrate(db, file, hadTables, MIGRATIONS);
    addOwn(db, hadTables);
  } catch (error) {
    db.close();
    throw error;
  }
  return db;
}

/** Undefined when it opens, but the subscriptions can't be read. */
function openReadable(file: string): Database | undefined {
  let db: Database | undefined;
  try {
    db = openUpToDate(file);
    createSourceStore(db, Date.now).sources();
    return db;
  } catch (error) {
    db?.close();
    if (isDamage(error)) return undefined;
    throw error;
  }
}

/** Opens an account's `reader.sqlite` with its schema up to date, and mends damaged indexes. */
export function openReaderDatabase(file: string): Database {
  const db = openReadable(file);
  if (db && !isNotedDamaged(file)) return db;
  // Maybe another file has taken the place of the damaged one. By now it is up to date, too.
  db?.close();
  rebuildDatabase(file);
  return openUpToDate(file);
}

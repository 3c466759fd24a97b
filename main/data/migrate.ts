import { rmSync } from 'node:fs';
import type { Database, Migration } from './database';
import { replaceWithCopy } from './durableFiles';

const versionOf = (db: Database) => Number(db.prepare('pragma user_version').get()?.user_version);

function backUp(db: Database, file: string): string {
  const log = db.prepare('pragma wal_checkpoint(truncate)').get();
  // Without the log's content the copy would miss the latest writes.
  if (log?.busy) throw new Error(`Another program is using ${file}`);
  const copy = `${file}.bak`;
  replaceWithCopy(file, copy);
  return copy;
}

/**
 * Runs the schema steps that a database lacks. `existed` says whether the file was there before it
 * was opened: only then is there anything to keep, and a copy of it stays beside the file. When a
 * step fails the database is closed and its file is as it was.
 */
export function migrate(
  db: Database,
  file: string,
  existed: boolean,
  migrations: readonly Migration[],
): void {
  const version = versionOf(db);
  if (version >= migrations.length) return;
  let copy: string | undefined;
  try {
    if (existed && file !== ':memory:') copy = backUp(db, file);
    db.transaction(() => {
      for (const step of migrations.slice(version)) step(db);
      db.exec(`pragma user_version = ${migrations.length}`);
    });
  } catch (error) {
    db.close();
    if (copy) {
      rmSync(`${file}-wal`, { force: true });
      rmSync(`${file}-shm`, { force: true });
      replaceWithCopy(copy, file);
    }
    throw error;
  }
}

import { DatabaseSync } from 'node:sqlite';
import type { Database, SqlRow } from './database';

/** How long a write waits for another connection of ours. */
const LOCK_WAIT_MS = 5000;

/** Opens a SQLite file, and makes it when it is missing. Only this module knows the library. */
export function openDatabase(file: string): Database {
  const connection = new DatabaseSync(file, { timeout: LOCK_WAIT_MS });
  // Prepared once: parsing these three would cost more than a small write.
  const begin = connection.prepare('begin immediate');
  const commit = connection.prepare('commit');
  const rollback = connection.prepare('rollback');

  return {
    exec: (sql) => connection.exec(sql),
    prepare: (sql) => connection.prepare(sql),
    transaction(run) {
      begin.run();
      try {
        const result = run();
        commit.run();
        return result;
      } catch (error) {
        // A full disk may have rolled back already.
        if (connection.isTransaction) rollback.run();
        throw error;
      }
    },
    close() {
      if (connection.isOpen) connection.close();
    },
  };
}

/** Looks into a database that belongs to another program. */
export function readForeignRows(file: string, query: string): SqlRow[] {
  const connection = new DatabaseSync(file, { readOnly: true });
  try {
    return connection.prepare(query).all();
  } finally {
    connection.close();
  }
}

import type { Migration } from '../../../data/database';

/** Small records that travel with the account: settings, known phrases, progress. */
export const createSyncRows: Migration = (db) =>
  db.exec(`
    create table sync_rows (
      kind text not null,
      key text not null,
      value text not null,
      at integer not null,
      primary key (kind, key)
    );
  `);

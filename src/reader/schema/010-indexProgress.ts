import type { Migration } from '../../data/database';

/** Everything that the account sync asks of an item. */
export const indexProgress: Migration = (db) =>
  db.exec(`
    create index if not exists items_progress
      on items (key, source_key, read_at, position_sec, duration_sec, finished_at)
      where read_at is not null;
  `);

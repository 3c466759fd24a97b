import type { Migration } from '../../data/database';

/** Counting and finding begun items need not read the items themselves, whose texts are long. */
export const indexItemStates: Migration = (db) =>
  db.exec(`
    create index if not exists items_state
      on items (source_key, read_at, published_at, members_only);
    create index if not exists items_begun on items (read_at) where position_sec > 0;
  `);

import type { Migration } from '../../../data/database';

/** Finds the rows of the text index by key and source, which the text index itself cannot. */
export const createSearchRows: Migration = (db) =>
  db.exec(`
    drop table if exists search_rows;
    create table search_rows (
      id integer primary key,
      key text not null,
      kind text not null,
      source text not null,
      ms integer not null default 0
    );
    insert into search_rows (id, key, kind, source, ms)
      select rowid, key, kind, source, ms from search_fts;
    create index search_rows_key on search_rows (kind, key, ms);
    create index search_rows_source on search_rows (source, kind);
  `);

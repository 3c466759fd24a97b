import type { Migration } from '../../../data/database';

/** Sources that are stored only because one of their episodes was played without subscribing. */
export const createBrowsedSources: Migration = (db) =>
  db.exec(`
    create table if not exists browsed_sources (
      key text primary key references sources(key) on delete cascade,
      at integer not null
    );
  `);

import type { Migration } from '../../../data/database';

/** What is being prepared for study, one task for each item. */
export const createPrepTasks: Migration = (db) =>
  db.exec(`
    create table prep_tasks (
      item_key text primary key references items(key) on delete cascade,
      kind text not null,
      step text not null,
      state text not null,
      progress integer not null default 0,
      origin text not null,
      engine text,
      model text,
      duration_sec real,
      attempts integer not null default 0,
      error_code text,
      resume text,
      lines integer,
      updated_at integer not null
    );
  `);

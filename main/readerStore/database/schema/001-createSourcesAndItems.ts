import type { Migration } from '../../../data/database';

// Times are milliseconds since the epoch, positions and durations are seconds.
export const createSourcesAndItems: Migration = (db) =>
  db.exec(`
    create table sources (
      key text primary key,
      kind text not null,
      url text not null,
      title text not null,
      author text,
      description text not null default '',
      image_url text,
      site_url text,
      language text,
      etag text,
      last_modified text,
      added_at integer not null,
      fetched_at integer,
      last_error text
    );
    create table items (
      key text primary key,
      source_key text not null references sources(key) on delete cascade,
      kind text not null,
      title text not null,
      summary text not null default '',
      body text,
      link text,
      published_at integer,
      duration_sec real,
      audio_url text,
      audio_type text,
      image_url text,
      episode integer,
      transcript text,
      article_text text,
      read_at integer,
      position_sec real not null default 0,
      finished_at integer
    );
    create index items_source on items (source_key, published_at desc);
    create index items_published on items (published_at desc);
  `);

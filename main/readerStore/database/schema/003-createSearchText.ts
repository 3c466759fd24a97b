/*
 * Creates the trigram text index and fills it from the stored sources and items, so that older
 * content is searchable too. `createSearchRows` later copies its rowids.
 */
import type { Migration } from '../../../data/database';

export const createSearchText: Migration = (db) =>
  db.exec(`
    create virtual table search_fts using fts5 (
      key unindexed, kind unindexed, source unindexed, ms unindexed, title, body,
      tokenize = 'trigram'
    );
    insert into search_fts (key, kind, source, ms, title, body)
      select key, 'source', key, 0, title, coalesce(author, '') || ' ' || description from sources;
    insert into search_fts (key, kind, source, ms, title, body)
      select key, 'item', source_key, 0, title, summary from items;
  `);

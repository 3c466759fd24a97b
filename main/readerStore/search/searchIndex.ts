import type { Database } from '../../data/database';

/**
 * The indexed texts by id. Read one by one, they come several times faster from the index's own
 * table than through the index.
 */
export const INDEXED_TEXTS = '(select id, c4 as title, c5 as body from search_fts_content)';

export interface IndexRow {
  readonly key: string;
  readonly kind: 'source' | 'item' | 'line';
  readonly source: string;
  readonly ms?: number;
  readonly title: string;
  readonly body: string;
}

/**
 * What can be searched. `search_rows` holds the same rows as the text table, by their ids, because
 * the text table cannot be looked up by anything but words.
 */
export interface SearchIndex {
  add(row: IndexRow): void;
  remove(id: number): void;
  /**
   * Puts a source or an item in, or its new texts. One that stays as it is keeps its row: row
   * numbers that only grow would make searching slow.
   */
  put(row: IndexRow): void;
  /** An item's own texts or its transcript go. */
  removeOf(itemKey: string, kind: 'item' | 'line'): void;
  /** An item has another key, maybe in another source. */
  rename(from: string, to: string, source: string): void;
}

export function createSearchIndex(db: Database): SearchIndex {
  const addRow = db.prepare('insert into search_rows (key, kind, source, ms) values (?, ?, ?, ?)');
  const addText = db.prepare(`
    insert into search_fts (rowid, key, kind, source, ms, title, body) values (?, ?, ?, ?, ?, ?, ?)`);
  const removeText = db.prepare('delete from search_fts where rowid = ?');
  const removeRow = db.prepare('delete from search_rows where id = ?');
  const find = db.prepare(`
    select r.id, t.title, t.body from search_rows r join ${INDEXED_TEXTS} t on t.id = r.id
    where r.kind = ? and r.key = ? and r.ms = 0`);

  const rowsOf = db.prepare(`
    select id from search_rows where kind in ('item', 'line') and key = ?`);
  const rowsOfKind = db.prepare('select id from search_rows where kind = ? and key = ?');
  const renameText = db.prepare('update search_fts set key = ?, source = ? where rowid = ?');
  const renameRow = db.prepare('update search_rows set key = ?, source = ? where id = ?');

  function add({ key, kind, source, ms = 0, title, body }: IndexRow) {
    const { lastInsertRowid } = addRow.run(key, kind, source, ms);
    addText.run(lastInsertRowid, key, kind, source, ms, title, body);
  }

  function remove(id: number) {
    removeText.run(id);
    removeRow.run(id);
  }

  return {
    add,
    remove,
    put(row) {
      const old = find.get(row.kind, row.key);
      if (old?.title === row.title && old.body === row.body) return;
      if (old) remove(Number(old.id));
      add(row);
    },
    removeOf(key, kind) {
      for (const { id } of rowsOfKind.all(kind, key)) remove(Number(id));
    },
    rename(from, to, source) {
      for (const { id } of rowsOf.all(from)) {
        renameText.run(to, source, Number(id));
        renameRow.run(to, source, Number(id));
      }
    },
  };
}

import type { ItemMove } from '../../../src/reader/records';
import type { Database } from '../../data/database';
import { addColumnOnce } from '../database/schema';
import { createProgressParker } from '../items/itemProgress';

/** Items whose feed gives them another key than before. */
export interface ItemMoves {
  /** Those that the pages have still to follow with what they keep. */
  itemMoves(): ItemMove[];
  /** The pages have followed these. */
  endItemMoves(from: readonly string[]): void;
  /** The key under which an item's files were begun, and stay. */
  filesKey(itemKey: string): string;
}

/** What plays or is prepared knows an item by its old key, so a move is kept as long as that run. */
export function addItemMoves(db: Database): void {
  addColumnOnce(db, 'items', 'files_key', 'text');
  db.exec(`
    create table if not exists item_moves (
      old_key text primary key,
      new_key text not null,
      is_followed integer not null default 0
    );
    create index if not exists item_moves_new on item_moves (new_key);
    delete from item_moves where is_followed;
  `);
}

/** Answers the key that an item has now. */
export function createKeyReader(db: Database): (itemKey: string) => string {
  // Some feeds give an id to another item later.
  const find = db.prepare(`
    select new_key from item_moves where old_key = ? and old_key not in (select key from items)`);
  return (itemKey) => String(find.get(itemKey)?.new_key ?? itemKey);
}

export function createItemMoves(db: Database): ItemMoves {
  const keyOf = createKeyReader(db);
  const list = db.prepare(`
    select old_key, new_key, old_key in (select key from items) as is_taken
    from item_moves where not is_followed`);
  const end = db.prepare('update item_moves set is_followed = 1 where old_key = ?');
  const files = db.prepare('select files_key from items where key = ?');
  return {
    itemMoves: () =>
      list.all().map(({ old_key, new_key, is_taken }) => ({
        from: String(old_key),
        to: String(new_key),
        ...(is_taken === 1 && { isTaken: true }),
      })),
    endItemMoves: (from) =>
      db.transaction(() => {
        for (const key of from) end.run(key);
      }),
    filesKey(itemKey) {
      const key = keyOf(itemKey);
      return String(files.get(key)?.files_key ?? key);
    },
  };
}

/** Some feeds give new ids at every look. Nobody goes by those from long before. */
const MOST_PARKED = 10;

/** Gives an item another key, with all that belongs to it. To be run in a transaction. */
export function createItemMover(db: Database): (move: ItemMove) => void {
  const find = db.prepare('select read_at from items where key = ?');
  const rename = db.prepare(`
    update items set key = ?1, files_key = coalesce(files_key, key) where key = ?2`);
  const renameTask = db.prepare('update prep_tasks set item_key = ?1 where item_key = ?2');
  const unpark = db.prepare(`
    delete from sync_rows where kind = 'reader_progress' and key = ? and at <= ?`);
  const park = createProgressParker(db);
  const unparkOld = db.prepare(`
    delete from sync_rows where kind = 'reader_progress' and key in (
      select old_key from item_moves where new_key = ?
      order by rowid desc limit -1 offset ${MOST_PARKED})`);
  const lead = db.prepare('update item_moves set new_key = ?1 where new_key = ?2');
  const forget = db.prepare('delete from item_moves where old_key = ?');
  const note = db.prepare('insert or replace into item_moves (old_key, new_key) values (?2, ?1)');

  return ({ from, to }) => {
    const item = find.get(from);
    if (!item) return;
    park(from);
    db.exec('pragma defer_foreign_keys = on');
    for (const statement of [rename, renameTask, lead]) statement.run(to, from);
    forget.run(to);
    note.run(to, from);
    if (item.read_at === null) return;
    // The other devices' progress counts if it is newer.
    unpark.run(to, item.read_at ?? null);
    unparkOld.run(to);
  };
}

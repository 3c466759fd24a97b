import type { Database } from '../../data/database';
import { addColumnOnce } from '../database/schema';
import { createProgressParker } from '../items/itemProgress';

/** Some feeds give their newest item always the same id, as news bulletins do. */
export interface ReusedIds {
  /** The keys under which files of those before were begun. */
  leftFiles(): string[];
  /** They are deleted. */
  endLeftFiles(filesKey: string): void;
}

export function addReusedIds(db: Database): void {
  // When the item before it was heard last. What other devices tell of earlier times is about that one.
  addColumnOnce(db, 'items', 'replaced_at', 'integer');
  // The last progress that another device has told, by its time.
  addColumnOnce(db, 'items', 'told_at', 'integer');
  db.exec(`
    create table if not exists left_files (files_key text primary key);
    create trigger if not exists items_first_read after update of read_at on items
      when old.read_at is null and new.read_at is not null
      begin delete from sync_rows where kind = 'reader_progress' and key = new.key; end;
  `);
}

export function createReusedIds(db: Database): ReusedIds {
  // An item may have come back to its first key.
  const list = db.prepare(`
    select files_key from left_files l where not exists (
      select 1 from items i where i.key = l.files_key and i.files_key is null)`);
  const end = db.prepare('delete from left_files where files_key = ?');
  return {
    leftFiles: () => list.all().map((row) => String(row.files_key)),
    endLeftFiles: (filesKey) => void end.run(filesKey),
  };
}

/**
 * Begins an item anew, with files of its own. What another device has heard after `publishedAt` was the
 * new one already. To be run in a transaction.
 */
export function createItemReplacer(
  db: Database,
): (key: string, publishedAt: number | null) => void {
  const find = db.prepare('select read_at, told_at, published_at from items where key = ?');
  const note = db.prepare('insert or replace into item_moves (old_key, new_key) values (?, ?)');
  const park = createProgressParker(db);
  const unread = db.prepare(`
    update items set read_at = null, position_sec = 0, finished_at = null, duration_sec = null
    where key = ?`);
  const leave = db.prepare(`
    insert or ignore into left_files (files_key) select coalesce(i.files_key, i.key)
    from items i join prep_tasks t on t.item_key = i.key where i.key = ?`);
  const removeTask = db.prepare('delete from prep_tasks where item_key = ?');
  const begin = db.prepare(`
    update items set files_key = ?2, replaced_at = ?3, is_fresh = 1, article_text = null,
      audio_type = null, image_url = null, members_only = null where key = ?1`);

  return (key, publishedAt) => {
    const { read_at = null, told_at = null, published_at = null } = find.get(key) ?? {};
    const isHeard =
      read_at !== null && read_at === told_at && Number(read_at) > Number(publishedAt);
    if (!isHeard) {
      park(key);
      unread.run(key);
    }
    // What the pages keep of the one before is not the new one's: its saved lines above all.
    note.run(key, `${key}@${published_at}`);
    leave.run(key);
    removeTask.run(key);
    begin.run(
      key,
      `${key}@${publishedAt}`,
      Math.max(Number(publishedAt), isHeard ? 0 : Number(read_at)),
    );
  };
}

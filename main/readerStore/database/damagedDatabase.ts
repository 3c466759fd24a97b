// A disk can spoil single pages of a database. It opens then, and only some questions fail.
import { existsSync, rmSync, writeFileSync } from 'node:fs';
import { replaceWithDraft } from '../../data/durableFiles';
import { openDatabase } from '../../data/sqlite';

const markOf = (file: string) => `${file}.damaged`;

/** Also for errors from threads, of which only the message arrives. */
export const isDamage = (error: unknown): error is Error =>
  error instanceof Error && /malformed|corrupt|not a database/i.test(error.message);

/** Has the next start rebuild the file: nobody may be using it then. */
export const noteDamage = (file: string): void => writeFileSync(markOf(file), '');

export const isNotedDamaged = (file: string): boolean => existsSync(markOf(file));

const quoted = (name: unknown) => `"${String(name).replaceAll('"', '""')}"`;

/** Copies what cannot be found out again, and makes the indexes anew. */
function copyWhole(file: string, draft: string) {
  rmSync(draft, { force: true });
  const db = openDatabase(draft);
  try {
    db.exec('pragma journal_mode = off; pragma synchronous = off; pragma foreign_keys = off');
    db.prepare('attach ? as old').run(file);
    const version = db.prepare('pragma old.user_version').get()?.user_version;
    const parts = db
      .prepare('select type, name, sql from old.sqlite_schema where sql is not null')
      .all()
      .map(({ type, name, sql }) => ({ type, name: String(name), sql: String(sql) }));
    const isSearch = (name: string) => name.startsWith('search_');
    const tables = parts.filter(({ type }) => type === 'table');
    for (const { name, sql } of tables) {
      if (isSearch(name) && !['search_fts', 'search_rows'].includes(name)) continue;
      db.exec(sql);
      if (isSearch(name)) continue;
      // Without a condition SQLite would copy the damaged indexes, too.
      db.exec(`
        insert into main.${quoted(name)} select * from old.${quoted(name)} not indexed where true`);
    }
    try {
      db.exec(`
        insert into search_fts (rowid, key, kind, source, ms, title, body)
          select id, c0, c1, c2, c3, c4, c5 from old.search_fts_content;
        insert into search_rows (id, key, kind, source, ms)
          select rowid, key, kind, source, ms from search_fts;
      `);
    } catch (error) {
      if (!isDamage(error)) throw error;
      // The next look through the index puts the sources and their items in again.
      console.warn('[Tessaline] 字幕的搜索索引救不回来：', error);
    }
    for (const { type, sql } of parts) if (type !== 'table') db.exec(sql);
    db.exec(`pragma user_version = ${Number(version)}; detach old`);
  } finally {
    db.close();
  }
}

/** Fails, and leaves the file as it is, when more than its indexes is damaged. */
export function rebuildDatabase(file: string): void {
  console.warn('[Tessaline] 订阅的数据库有损坏，重建它的索引');
  replaceWithDraft(file, `${file}.rebuilt`, (draft) => {
    copyWhole(file, draft);
    const old = openDatabase(file);
    // A log that stays behind would be read into the new file.
    const log = old.prepare('pragma wal_checkpoint(truncate)').get();
    old.close();
    if (log?.busy) throw new Error(`Another program is using ${file}`);
  });
  rmSync(markOf(file), { force: true });
}

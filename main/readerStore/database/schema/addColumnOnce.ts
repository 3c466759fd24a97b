import type { Database } from '../../../data/database';

/** Another client's schema may have the column already. Answers whether it is new. */
export function addColumnOnce(db: Database, table: string, column: string, type: string): boolean {
  const known = db.prepare('select 1 from pragma_table_info(?) where name = ?').get(table, column);
  if (!known) db.exec(`alter table ${table} add column ${column} ${type}`);
  return !known;
}

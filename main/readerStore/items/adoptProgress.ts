import type { Database } from '../../data/database';
import { createProgressWriter } from './itemProgress';

/** Gives a source's items the positions that another device sent before they were here. */
export function adoptProgress(db: Database): (sourceKey: string) => void {
  // "$" is the sign after "#", which stands between a source's key and the rest of an item's.
  const parked = db.prepare(`
    select key, value from sync_rows
    where kind = 'reader_progress' and key > ?1 || '#' and key < ?1 || '$'`);
  const unpark = db.prepare("delete from sync_rows where kind = 'reader_progress' and key = ?");
  const writeProgress = createProgressWriter(db);

  return (sourceKey) => {
    for (const { key, value } of parked.all(sourceKey)) {
      if (writeProgress(String(key), JSON.parse(String(value)))) unpark.run(key ?? null);
    }
  };
}

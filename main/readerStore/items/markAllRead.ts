import type { Database } from '../../data/database';
import { isOpen, openSince } from './unreadQuery';

/** What "mark all as read" marks, of one source or of all. */
export function createAllRead(db: Database) {
  const open = db.prepare(`
    select i.key from items i where ${isOpen('i')} and (?2 is null or i.source_key = ?2)`);
  const read = db.prepare('update items set read_at = ? where key = ?');
  return {
    keys: (now: number, sourceKey?: string): readonly string[] =>
      open.all(openSince(now), sourceKey ?? null).map(({ key }) => String(key)),
    mark: (now: number, key: string): void => void read.run(now, key),
  };
}

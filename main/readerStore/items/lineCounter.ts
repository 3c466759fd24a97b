import type { Database } from '../../data/database';

/** Counts the transcript lines that have begun at a position; null before the first. */
export function createLineCounter(
  db: Database,
): (itemKey: string, positionSec: number) => number | null {
  const begun = db.prepare(`
    select count(*) as total from search_rows where kind = 'line' and key = ? and ms <= ?`);
  return (itemKey, positionSec) => Number(begun.get(itemKey, positionSec * 1000)?.total) || null;
}

import type { Database, SqlRow } from '../../data/database';
import { createItemMover } from '../feeds/itemMoves';
import { createProgressWriter, type Progress, progressValue } from '../items/itemProgress';
import type { SearchIndex } from '../search/searchIndex';

/** A transcript is costly to make again. */
const hasTranscript = ({ state, error_code }: SqlRow) =>
  state === 'done' || error_code === 'evicted';

/**
 * Gives an item of one subscription to another one, which may have it already: then what was heard
 * further counts, and what is prepared better. To be run in a transaction.
 */
export function createItemJoiner(
  db: Database,
  index: SearchIndex,
): (from: string, to: string, into: string) => void {
  const move = createItemMover(db);
  const isStored = db.prepare('select 1 from items where key = ?');
  const heard = db.prepare(`
    select position_sec, duration_sec, read_at, finished_at from items
    where key = ? and read_at is not null`);
  const parked = db.prepare(`
    select value from sync_rows where kind = 'reader_progress' and key = ?`);
  const writeProgress = createProgressWriter(db);
  const takeText = db.prepare(`
    update items as i set article_text = coalesce(i.article_text, t.article_text)
    from items t where i.key = ?1 and t.key = ?2`);
  const task = db.prepare('select state, error_code from prep_tasks where item_key = ?');
  const leave = db.prepare(`
    insert or ignore into left_files (files_key) select coalesce(files_key, key) from items where key = ?`);
  const removeTask = db.prepare('delete from prep_tasks where item_key = ?');
  const takeTask = db.prepare('update prep_tasks set item_key = ?1 where item_key = ?2');
  const takeFiles = db.prepare(`
    update items set files_key = (select coalesce(files_key, key) from items where key = ?2)
    where key = ?1`);
  const remove = db.prepare('delete from items where key = ?');
  const give = db.prepare('update items set source_key = ? where key = ?');

  function progressOf(key: string): Progress | null {
    const item = heard.get(key);
    if (item) return progressValue(item);
    const row = parked.get(key);
    return row ? JSON.parse(String(row.value)) : null;
  }

  /** Makes `key` as far heard as the other one, if that was heard further. */
  function takeProgress(key: string, other: string) {
    const [own, others] = [progressOf(key), progressOf(other)];
    if (!others) return;
    const further = own && own.positionSec >= others.positionSec ? own : others;
    // Later than both, or the account would keep what it has.
    const readAt = own ? Math.max(own.readAt, others.readAt) + 1 : others.readAt;
    writeProgress(key, { ...further, readAt });
  }

  /** Makes `key` hold what is best of both. */
  function takeBest(key: string, other: string) {
    takeText.run(key, other);
    const [own, others] = [task.get(key), task.get(other)];
    if (others && !(own && hasTranscript(own) && !hasTranscript(others))) {
      if (own) leave.run(key);
      removeTask.run(key);
      index.removeOf(key, 'line');
      takeTask.run(key, other);
      takeFiles.run(key, other);
    } else {
      if (others) leave.run(other);
      index.removeOf(other, 'line');
    }
  }

  return (from, to, into) => {
    takeProgress(from, to);
    if (isStored.get(to)) {
      takeBest(from, to);
      index.removeOf(to, 'item');
      remove.run(to);
    }
    move({ from, to });
    give.run(into, to);
    index.rename(from, to, into);
  };
}

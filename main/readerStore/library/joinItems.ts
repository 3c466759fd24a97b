/*
 * Merges two stored items into one. The row of `from` survives: it first takes what is better in
 * the row of `to`, then that row is deleted, and `from` gets its key and the new source. The
 * search index is changed along with the tables.
 */
import type { Database, SqlRow } from '../../data/database';
import { createItemMover } from '../itemMoves';
import type { SearchIndex } from './searchIndex';

/** A transcript is costly to make again. */
const hasTranscript = ({ state, error_code }: SqlRow) =>
  state === 'done' || error_code === 'evicted';

/**
 * Gives an item of one subscription to another one, which may have it already: then the later progress
 * counts, and the better preparation. To be run in a transaction.
 */
export function createItemJoiner(
  db: Database,
  index: SearchIndex,
): (from: string, to: string, into: string) => void {
  const move = createItemMover(db);
  const isStored = db.prepare('select 1 from items where key = ?');
  // Nothing is taken at equal times or when the other item was never read. A missing duration
  // doesn't wipe out a known one.
  const takeProgress = db.prepare(`
    update items as i set read_at = t.read_at, position_sec = t.position_sec,
      finished_at = t.finished_at, duration_sec = coalesce(t.duration_sec, i.duration_sec)
    from items t where i.key = ?1 and t.key = ?2 and t.read_at > coalesce(i.read_at, 0)`);
  const takeText = db.prepare(`
    update items as i set article_text = coalesce(i.article_text, t.article_text)
    from items t where i.key = ?1 and t.key = ?2`);
  const task = db.prepare('select state, error_code from prep_tasks where item_key = ?');
  // Notes the files of the preparation that is given up. A null `files_key` means that they lie
  // under the item's own key.
  const leave = db.prepare(`
    insert or ignore into left_files (files_key) select coalesce(files_key, key) from items where key = ?`);
  const removeTask = db.prepare('delete from prep_tasks where item_key = ?');
  const takeTask = db.prepare('update prep_tasks set item_key = ?1 where item_key = ?2');
  const takeFiles = db.prepare(`
    update items set files_key = (select coalesce(files_key, key) from items where key = ?2)
    where key = ?1`);
  const remove = db.prepare('delete from items where key = ?');
  const give = db.prepare('update items set source_key = ? where key = ?');

  /** Makes `key` hold what is best of both. */
  function takeBest(key: string, other: string) {
    takeProgress.run(key, other);
    takeText.run(key, other);
    const [own, others] = [task.get(key), task.get(other)];
    // The other task wins unless only the own one has a transcript: own 'queued' against 'done'
    // takes the other, own 'done' against 'failed' stays.
    if (others && !(own && hasTranscript(own) && !hasTranscript(others))) {
      // Has to come before `takeFiles`, which overwrites the `files_key` that is noted here.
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
    if (isStored.get(to)) {
      // Reads the row of `to`, so it must run before the row is removed; the removal in turn frees
      // the key for `move`.
      takeBest(from, to);
      index.removeOf(to, 'item');
      remove.run(to);
    }
    move({ from, to });
    give.run(into, to);
    index.rename(from, to, into);
  };
}

import type { Database } from '../../data/database';
import { openDatabase } from '../../data/sqlite';
import { addItemMoves } from '../feeds/itemMoves';
import { addReusedIds } from '../feeds/newItemsWithOldIds';
import { addJoinedSources } from '../subscriptions/joinedOnlyHere';
import { addSyncRounds } from '../sync/syncRounds';
import { addColumnOnce, MIGRATIONS } from './schema';

/**
 * What only this application stores in the reader's database, made where it is missing. `hadTables`
 * says that the database isn't new.
 */
export function addOwn(db: Database, hadTables: boolean): void {
  // Where its feed lists an item: in order, with gaps.
  addColumnOnce(db, 'items', 'place', 'integer');
  // 1 for what a refresh has brought, until the learner was told or could have been.
  addColumnOnce(db, 'items', 'is_fresh', 'integer');
  // What the feed says, where that lay ahead when the item was first seen.
  if (addColumnOnce(db, 'items', 'feed_date', 'integer')) {
    // Whatever was read had been seen by then.
    db.prepare(`
      update items set feed_date = published_at, published_at = min(coalesce(read_at, ?1), ?1)
      where published_at > ?1`).run(Date.now());
  }
  // Counting, finding begun items and the account sync need not read the items themselves, whose
  // texts are long.
  db.exec(`
    create index if not exists items_state
      on items (source_key, read_at, published_at, members_only);
    create index if not exists items_begun on items (read_at) where position_sec > 0;
    create index if not exists items_progress
      on items (key, source_key, read_at, position_sec, duration_sec, finished_at)
      where read_at is not null;
    create index if not exists items_fresh on items (source_key) where is_fresh = 1;
  `);
  addItemMoves(db);
  addReusedIds(db);
  addJoinedSources(db);
  addSyncRounds(db, hadTables);
}

/** The steps there were when some of our own indexes were counted as two more. */
const STEPS = 8;
const MISCOUNTED = [STEPS + 1, STEPS + 2];

const columnsOf = (db: Database) =>
  db
    .prepare(`
      select t.name || '.' || c.name as name from sqlite_schema t, pragma_table_info(t.name) c
      where t.type = 'table' and t.name not like 'sqlite_%'`)
    .all()
    .map(({ name }) => String(name));

function knownColumns(): ReadonlySet<string> {
  const db = openDatabase(':memory:');
  try {
    for (const step of MIGRATIONS.slice(0, STEPS)) step(db);
    addOwn(db, false);
    return new Set(columnsOf(db));
  } finally {
    db.close();
  }
}

/** The next real steps would never run on a miscounted file. One that has taken them is right. */
export function mendStepCount(db: Database): void {
  const count = Number(db.prepare('pragma user_version').get()?.user_version);
  if (!MISCOUNTED.includes(count)) return;
  const known = knownColumns();
  if (columnsOf(db).every((name) => known.has(name))) db.exec(`pragma user_version = ${STEPS}`);
}

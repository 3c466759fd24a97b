/*
 * Turns what the reader has stored into rows for the account sync, and applies the changes that
 * come back. Subscriptions and the progress of items are read from their own tables. `sync_rows`
 * holds the rest: settings, known phrases, progress whose item is not here yet, and subscriptions
 * that another one has taken in. Reading goes through the progress page by page and sends
 * everything else with the first page. Applying takes the sources first and leaves it to the
 * caller to delete those it names as removed.
 */
import { isPrivateFeed } from '../../../src/reader/privateFeeds';
import type { SyncRow, SyncRowChange, SyncRowPage } from '../../../src/reader/records';
import type { Database, SqlRow } from '../../data/database';
import { createProgressWriter, progressValue } from '../items/itemProgress';
import { createJoinedSources } from '../subscriptions/joinedOnlyHere';
import { syncedSource } from '../subscriptions/sourceRow';

/** What the account sync exchanges with the reader. */
export interface SyncRows {
  /** Private feeds and all that belongs to them stay out: their address is a credential. */
  syncRead(after: string | null): SyncRowPage;
  /** Answers which sources are new here and which are to go. The caller removes those. */
  syncApply(changes: readonly SyncRowChange[]): {
    readonly added: readonly string[];
    readonly removed: readonly string[];
  };
}

type Row = Readonly<Record<string, unknown>>;

const progressRow = (item: SqlRow): SyncRow => ({
  kind: 'reader_progress',
  key: String(item.key),
  value: { ...progressValue(item) },
  at: Number(item.read_at),
});

/** So many travel at a time: after some years there are tens of thousands. */
const MOST = 1000;

/**
 * Only a full page has an entry at index 999, and its key is where the next page begins. Exactly
 * 1000 rows therefore lead to one more page, which is empty.
 */
const nextOf = (page: readonly SyncRow[]) => page[MOST - 1]?.key ?? null;

export function createSyncRows(db: Database, now: () => number): SyncRows {
  // A source that was given up for the one it had taken in keeps its row after `syncApply`, which
  // does not name it as removed. It has to be left out here, or it would be sent again.
  const subscribed = db.prepare(`
    select * from sources
    where key not in (select key from browsed_sources) and key not in (select key from joined_sources where is_given_up)`);
  // All of it stands in an index: the items themselves have long texts.
  const started = db.prepare(`
    select key, position_sec, duration_sec, read_at, finished_at
    from items indexed by items_progress
    where read_at is not null and key > ?1 and source_key in (select value from json_each(?2))
    order by key limit ${MOST}`);
  const stored = db.prepare('select * from sync_rows');
  const find = db.prepare('select key from sources where key = ?');
  const isBrowsed = db.prepare('select key from browsed_sources where key = ?');
  const keep = db.prepare('delete from browsed_sources where key = ?');
  const add = db.prepare(
    'insert into sources (key, kind, url, title, added_at) values (?, ?, ?, ?, ?)',
  );
  const writeProgress = createProgressWriter(db);
  const park = db.prepare(
    'insert or replace into sync_rows (kind, key, value, at) values (?, ?, ?, ?)',
  );
  const unpark = db.prepare('delete from sync_rows where kind = ? and key = ?');

  const joined = createJoinedSources(db);

  function applySource(key: string, value: Row | null): 'added' | 'removed' | undefined {
    // Has to come first: a subscription that was taken in lives on as a row of `sync_rows`, and
    // going on could insert it as a source again.
    if (joined.applySource(key, value)) return undefined;
    const isStored = find.get(key) !== undefined;
    // A deletion speaks of a subscription, so it leaves alone a feed that is merely tried here.
    if (value === null) return isStored && !isBrowsed.get(key) ? 'removed' : undefined;
    if (isStored) {
      // Subscribed to elsewhere, so a trial here becomes a subscription. The stored title and
      // address stay as they are.
      keep.run(key);
      return undefined;
    }
    const { kind, url, title, addedAt } = value;
    add.run(key, String(kind), String(url), String(title), Number(addedAt));
    return 'added';
  }

  function applySources(changes: readonly SyncRowChange[]) {
    const done = { added: [] as string[], removed: [] as string[] };
    for (const { key, value } of changes) {
      const what = applySource(key, value);
      if (what) done[what].push(key);
    }
    // Only now it is known which of them are still wanted.
    for (const key of done.removed.splice(0)) {
      // Say A has taken in B. If only A is deleted, B is reported as added and A is not reported
      // at all. If the same batch deletes both, B's row is already gone, `giveUp` finds nothing,
      // and A is removed in either order.
      const other = joined.giveUp(key);
      if (other === undefined) done.removed.push(key);
      else done.added.push(other);
    }
    return done;
  }

  function applyProgress(key: string, value: Row | null) {
    // Has to return before anything is written, or the progress would be lost along with the
    // address that was given up.
    if (!value && joined.isGivenUp(key)) return;
    // A parked value is outdated by any change. Left there, it would be sent beside the item's own
    // progress.
    unpark.run('reader_progress', key);
    // Its item may come later, with the next look at the feed.
    if (!writeProgress(key, value) && value) {
      // Dated by the reading, as the rows of stored items are, and not by the clock; 0 where there
      // is no such time.
      park.run('reader_progress', key, JSON.stringify(value), Number(value.readAt ?? 0));
      joined.carryProgress(key, value);
    }
  }

  return {
    syncRead(after) {
      const sources = subscribed.all().filter(({ url }) => !isPrivateFeed(String(url)));
      // One JSON text carries any number of keys through a single parameter, which `json_each`
      // takes apart again.
      const keys = JSON.stringify(sources.map(({ key }) => key));
      const progress = started.all(after ?? '', keys).map(progressRow);
      if (after !== null) return { rows: progress, next: nextOf(progress) };
      const others = stored.all().map(({ kind, key, value, at }) => ({
        kind: String(kind),
        key: String(key),
        value: JSON.parse(String(value)),
        at: Number(at),
      }));
      return {
        rows: [...sources.map(syncedSource), ...others, ...progress],
        next: nextOf(progress),
      };
    },
    syncApply: (changes) =>
      db.transaction(() => {
        // Sources go first, wherever they stand in the batch: progress is judged by the links that
        // giving up a source has just written.
        const done = applySources(changes.filter(({ kind }) => kind === 'source'));
        for (const { kind, key, value } of changes) {
          if (kind === 'source') continue;
          // Values of other kinds are kept as they come, without a look inside, and dated by the
          // clock here.
          if (kind === 'reader_progress') applyProgress(key, value);
          else if (value === null) unpark.run(kind, key);
          else park.run(kind, key, JSON.stringify(value), now());
        }
        return done;
      }),
  };
}

/*
 * Runs the sync's reading and applying against a reader database in memory. Each test starts with
 * an ordinary subscription, one with a key in its address and one feed that is merely tried, each
 * with an item that has been read. The first test checks what is sent, the second what applied
 * changes leave behind.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { Database } from '../../data/database';
import { openReaderDatabase } from '../database/openReaderDatabase';
import { createSyncRows, type SyncRows } from './syncRows';

let db: Database;
let rows: SyncRows;
beforeEach(() => {
  db = openReaderDatabase(':memory:');
  db.exec(`
    insert into sources (key, kind, url, title, added_at, fetched_at) values
      ('show', 'podcast', 'https://a.example/feed', 'Show', 1, 5),
      ('paid', 'podcast', 'https://a.example/feed?apikey=1', 'Paid', 1, null),
      ('tried', 'podcast', 'https://b.example/feed', 'Tried', 1, null);
    insert into browsed_sources (key, at) values ('tried', 1);
    insert into items (key, source_key, kind, title, read_at, position_sec, duration_sec) values
      ('show#1', 'show', 'episode', 'One', 7, 12.4, 100.6),
      ('show#2', 'show', 'episode', 'Two', null, 0, null),
      ('paid#1', 'paid', 'episode', 'One', 7, 1, null),
      ('tried#1', 'tried', 'episode', 'One', 7, 1, null);
  `);
  // The clock stands at 9, a time that no row of the fixture has, so a 9 in the result can only
  // come from it.
  rows = createSyncRows(db, () => 9);
});
afterEach(() => db.close());

const show = { kind: 'podcast', url: 'https://a.example/feed', title: 'Show', addedAt: 1 };
/**
 * The 12.4 and 100.6 seconds of `show#1` travel as whole ones, 12 and 101.
 */
const progress = { positionSec: 12, durationSec: 101, readAt: 7, finishedAt: null };

test('sends subscriptions and positions, but nothing of private and merely tried feeds', () => {
  // The change brings no time of its own for the row, so `at` becomes 9, while the 3 inside the
  // value stays as it came.
  rows.syncApply([{ kind: 'known', key: 'ちゃう', value: { at: 3 } }]);
  expect(rows.syncRead(null)).toEqual({
    next: null,
    rows: [
      { kind: 'source', key: 'show', value: show, at: 1 },
      { kind: 'known', key: 'ちゃう', value: { at: 3 }, at: 9 },
      { kind: 'reader_progress', key: 'show#1', value: progress, at: 7 },
    ],
  });
});

test('takes over subscriptions, and keeps positions for episodes that are still to come', () => {
  const tried = { ...show, url: 'https://b.example/feed' };
  expect(
    rows.syncApply([
      { kind: 'source', key: 'show', value: null },
      { kind: 'source', key: 'tried', value: tried },
      { kind: 'source', key: 'new', value: { ...show, title: 'New' } },
      { kind: 'reader_progress', key: 'show#1', value: null },
      { kind: 'reader_progress', key: 'show#2', value: { ...progress, durationSec: 0 } },
      { kind: 'reader_progress', key: 'new#1', value: progress },
    ]),
  ).toEqual({ added: ['new'], removed: ['show'] });
  // `show` is still read, as `syncApply` only names it for removal. `new#1` has no item yet and
  // comes from `sync_rows`, which is why it precedes the others. `tried#1` is sent now that its
  // feed is a subscription.
  const read = rows.syncRead(null).rows.map(({ kind, key }) => `${kind} ${key}`);
  expect(read).toEqual([
    ...['source show', 'source tried', 'source new'],
    ...['reader_progress new#1', 'reader_progress show#2', 'reader_progress tried#1'],
  ]);
  // Deleting something that was never here asks nothing of the caller.
  expect(rows.syncApply([{ kind: 'source', key: 'gone', value: null }]).removed).toEqual([]);
});

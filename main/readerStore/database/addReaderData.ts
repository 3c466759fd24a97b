/*
 * Merges the data of one reader database into another. Both are read as sync rows, and those that
 * are newer in the source, or absent from the target, are applied to the target the way synced
 * rows are. The source's rows are only read.
 */
import { existsSync } from 'node:fs';
import { isPrivateFeed } from '../../../src/reader/privateFeeds';
import type { SyncRow } from '../../../src/reader/records';
import type { Database } from '../../data/database';
import { openDatabase } from '../../data/sqlite';
import { syncedSource } from '../subscriptions/sourceRow';
import { createSyncRows } from '../sync/syncRows';
import { openReaderDatabase } from './openReaderDatabase';

/**
 * Kind and key together identify a row.
 */
const nameOf = ({ kind, key }: SyncRow) => `${kind} ${key}`;

/** What the account sync would send, and the private feeds, which it never does. */
function readRows(db: Database): SyncRow[] {
  const { syncRead } = createSyncRows(db, Date.now);
  const rows = db
    .prepare('select * from sources where key not in (select key from browsed_sources)')
    .all()
    .filter(({ url }) => isPrivateFeed(String(url)))
    .map(syncedSource);
  // Undefined stands for "not started" and null for "no further page", so the first page is always
  // read.
  for (let next: string | null | undefined; next !== null; ) {
    const page = syncRead(next ?? null);
    rows.push(...page.rows);
    next = page.next;
  }
  return rows;
}

/** Adds the subscriptions and progress of one reader to another. What is newer counts. */
export function addReaderData(from: string, to: string): void {
  if (!existsSync(from)) return;
  const source = openDatabase(from);
  const target = openReaderDatabase(to);
  try {
    const known = new Map(readRows(target).map((row) => [nameOf(row), row.at]));
    // With equal times the target's row stays. A row it lacks counts as -1, so even one with time
    // 0 is added.
    const added = readRows(source).filter((row) => row.at > (known.get(nameOf(row)) ?? -1));
    createSyncRows(target, Date.now).syncApply(added);
  } finally {
    source.close();
    target.close();
  }
}

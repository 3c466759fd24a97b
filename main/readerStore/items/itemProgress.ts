import { isRecord } from '../../../src/outsideData/checks';
import { isPrivateFeed } from '../../../src/reader/privateFeeds';
import type { Database, SqlRow } from '../../data/database';
import { numberOrNull } from '../values';

const roundedOrNull = (value: SqlRow[string] | undefined) =>
  value === null ? null : Math.round(Number(value));

/** How far an item was heard, as devices tell it each other. */
export interface Progress {
  readonly positionSec: number;
  readonly durationSec: number | null;
  readonly readAt: number;
  readonly finishedAt: number | null;
}

/** Of a row that was read. Whole seconds: it is written every few moments. */
export const progressValue = (item: SqlRow): Progress => ({
  positionSec: Math.round(Number(item.position_sec)),
  durationSec: roundedOrNull(item.duration_sec),
  readAt: Number(item.read_at),
  finishedAt: numberOrNull(item.finished_at),
});

/** Lets what was heard of the same item under another key count, where somebody went on there since. */
export function createProgressCarrier(db: Database): (toKey: string, value: unknown) => void {
  const find = db.prepare('select read_at, position_sec from items where key = ?');
  const write = createProgressWriter(db);
  const park = db.prepare(`
    insert into sync_rows (kind, key, value, at) values ('reader_progress', ?, ?, ?)
    on conflict (kind, key) do update set value = excluded.value, at = excluded.at
    where excluded.at > at`);
  return (key, value) => {
    if (!isRecord(value)) return;
    const readAt = Number(value.readAt ?? 0);
    const item = find.get(key);
    // Its item may come later, with the next look at the feed.
    if (!item) park.run(key, JSON.stringify(value), readAt);
    else if (
      item.read_at === null ||
      (readAt > Number(item.read_at) && Number(value.positionSec) > Number(item.position_sec))
    )
      write(key, value);
  };
}

/**
 * Keeps an item's progress as it was told to other devices, apart from the item. A row that is missing
 * would be deleted from the account, where others may still go by it.
 */
export function createProgressParker(db: Database): (itemKey: string) => void {
  const find = db.prepare(`
    select i.position_sec, i.duration_sec, i.read_at, i.finished_at, s.url
    from items i join sources s on s.key = i.source_key
    where i.key = ? and i.read_at is not null and s.key not in (select key from browsed_sources)`);
  const park = db.prepare(`
    insert or replace into sync_rows (kind, key, value, at) values ('reader_progress', ?, ?, ?)`);
  return (key) => {
    const item = find.get(key);
    if (!item || isPrivateFeed(String(item.url))) return;
    park.run(key, JSON.stringify(progressValue(item)), item.read_at ?? null);
  };
}

/**
 * Writes a synced position; answers whether it belongs to an item that is stored, and not to another
 * one that had its id before. A null value means unread.
 */
export function createProgressWriter(db: Database): (key: string, value: unknown) => boolean {
  const play = db.prepare(`
    update items set position_sec = ?1, read_at = ?2, told_at = ?2, finished_at = ?3,
      duration_sec = coalesce(nullif(?4, 0), duration_sec)
    where key = ?5 and (?2 is null or replaced_at is null or replaced_at < ?2 or read_at is not null)`);
  const field = (value: unknown) => (typeof value === 'number' ? value : null);

  return (key, value) => {
    const { positionSec, readAt, finishedAt, durationSec } = isRecord(value) ? value : {};
    const { changes } = play.run(
      field(positionSec) ?? 0,
      field(readAt),
      field(finishedAt),
      field(durationSec),
      key,
    );
    return Number(changes) > 0;
  };
}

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

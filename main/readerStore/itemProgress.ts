import { isRecord } from '../../src/outsideData/checks';
import type { Database } from '../data/database';

const roundedOrNull = (value: unknown) => (value === null ? null : Math.round(Number(value)));

/** A row's progress as devices tell it each other. Whole seconds: it is written every few moments. */
export const progressValue = (item: Readonly<Record<string, unknown>>) => ({
  positionSec: Math.round(Number(item.position_sec)),
  durationSec: roundedOrNull(item.duration_sec),
  readAt: item.read_at,
  finishedAt: item.finished_at,
});

/** Writes a synced position; answers whether the item is stored. A null value means unread. */
export function createProgressWriter(db: Database): (key: string, value: unknown) => boolean {
  const play = db.prepare(`
    update items set position_sec = ?, read_at = ?, finished_at = ?,
      duration_sec = coalesce(nullif(?, 0), duration_sec) where key = ?`);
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

import { isAtEnd } from '../../../src/core/countsAsFinished';
import type { Database } from '../../data/database';
import { createKeyReader } from '../feeds/itemMoves';
import type { ItemStore } from '../readerStore';
import { numberOrNull } from '../values';
import { selectItems, storedItem } from './itemRows';
import { createLineCounter } from './lineCounter';

export function createItemStore(db: Database, now: () => number): ItemStore {
  const find = db.prepare(`${selectItems('i.*, s.language')} where i.key = ?`);
  const byAudio = db.prepare(`
    select key from items where source_key = ? and audio_url = ? order by rowid limit 1`);
  const article = db.prepare('update items set article_text = ? where key = ?');
  const read = db.prepare('update items set read_at = ? where key = ?');
  const position = db.prepare(`
    select kind, read_at, position_sec, finished_at, duration_sec from items where key = ?`);
  const play = db.prepare(`
    update items set position_sec = ?, read_at = ?, finished_at = ?,
      duration_sec = coalesce(nullif(?, 0), duration_sec) where key = ?`);
  const atLine = createLineCounter(db);
  const keyOf = createKeyReader(db);

  return {
    item(key) {
      const row = find.get(keyOf(key));
      return row ? storedItem(row) : null;
    },
    itemKeyByAudio(sourceKey, audioUrl) {
      const row = byAudio.get(sourceKey, audioUrl);
      return row ? String(row.key) : null;
    },
    saveArticle: (key, text) => void article.run(text, keyOf(key)),
    markRead: (keys, isRead) =>
      db.transaction(() => {
        const at = isRead ? now() : null;
        for (const key of keys) read.run(at, keyOf(key));
      }),
    savePosition(itemKey, positionSec, durationSec) {
      const key = keyOf(itemKey);
      const before = position.get(key);
      if (!before) return null;
      const readAt = now();
      const finishedAt = isAtEnd(positionSec, durationSec) ? readAt : null;
      play.run(positionSec, readAt, finishedAt, durationSec, key);
      return {
        key,
        positionSec,
        durationSec: durationSec || numberOrNull(before.duration_sec),
        readAt,
        finishedAt,
        atLine: before.kind === 'episode' && positionSec > 0 ? atLine(key, positionSec) : null,
        listChanged:
          before.read_at === null ||
          positionSec > 0 !== Number(before.position_sec) > 0 ||
          (finishedAt === null) !== (before.finished_at === null),
      };
    },
  };
}

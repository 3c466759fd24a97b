/*
 * Hands out the items marked `is_fresh` and takes the mark off in the same transaction, so an item
 * is told of at most once per mark.
 */
import { NEWS_MS } from '../../../src/reader/howLongUnreadOrNew';
import { shownName } from '../../../src/reader/longestShownTexts';
import type { Database } from '../../data/database';
import { NEWEST_FIRST } from '../items/byAge';
import { isOpen, openSince } from '../items/unreadQuery';
import type { FreshItemStore } from '../readerStore';

/** Which new items the system's notifications tell of. */
export function createItemsToTellOf(
  db: Database,
  now: () => number,
): Pick<FreshItemStore, 'freshItems'> {
  // An undated item passes; a dated one must be younger than both limits, `?1` for unread and `?2`
  // for new.
  const fresh = db.prepare(`
    select i.source_key, i.title, s.title as source_title
    from items i join sources s on s.key = i.source_key
    where i.is_fresh = 1 and ${isOpen('i')} and (i.published_at is null or i.published_at >= ?2)
      and i.source_key in (select value from json_each(?3))
    ${NEWEST_FIRST}`);
  const endFresh = db.prepare('update items set is_fresh = null where is_fresh = 1');

  return {
    freshItems: (sourceKeys, since) =>
      db.transaction(() => {
        const rows = fresh.all(openSince(now()), since - NEWS_MS, JSON.stringify(sourceKeys));
        // Ends the mark for every source, also those not in `sourceKeys`: their items aren't told
        // of later either.
        endFresh.run();
        return rows.map((row) => ({
          sourceKey: String(row.source_key),
          title: shownName(String(row.title)),
          sourceTitle: shownName(String(row.source_title)),
        }));
      }),
  };
}

/*
 * Answers the reader's item lists from the database. Each list has one statement, prepared once
 * from the same select, and its rows pass through `readerItem`. The list functions are also handed
 * to `createItemChanges`, which completes the returned object.
 */
import type { Database } from '../../../../src/data/database';
import { LIST_COLUMNS, NEWEST_FIRST, readerItem, selectItems } from '../itemRows';
import { createLineCounter } from '../lineCounter';
import type { ItemLists } from '../readerStore';
import { isOpen, openSince } from '../unread';
import { createItemChanges } from './itemChanges';

const CONTINUING = 3;
/**
 * Leaves out the items of sources that were only browsed. `begun` and `ofSource` do without it, so
 * a started episode of such a show is still listed.
 */
const SUBSCRIBED = 'i.source_key not in (select key from browsed_sources)';

export function createItemLists(db: Database, now: () => number): ItemLists {
  const listed = selectItems(LIST_COLUMNS);
  // `?2` holds the kept keys as one JSON array, so a single prepared statement serves however many
  // there are.
  const unread = db.prepare(`${listed}
    where ${SUBSCRIBED} and (${isOpen('i')} or i.key in (select value from json_each(?2)))
    ${NEWEST_FIRST}`);
  const begun = db.prepare(`${listed}
    where i.position_sec > 0 and i.finished_at is null order by i.read_at desc limit ${CONTINUING}`);
  const all = db.prepare(`${listed} where ${SUBSCRIBED} ${NEWEST_FIRST}`);
  const ofSource = db.prepare(`${listed} where i.source_key = ? ${NEWEST_FIRST}`);
  const atLine = createLineCounter(db);

  const lists: Omit<ItemLists, 'itemChanges'> = {
    unreadItems: async (keep) => unread.all(openSince(now()), JSON.stringify(keep)).map(readerItem),
    continuing: async () => begun.all().map(readerItem),
    allItems: async () => all.all().map(readerItem),
    // Only episodes with a position above 0 get `atLine`; the others go without the field.
    sourceItems: async (sourceKey) =>
      ofSource
        .all(sourceKey)
        .map(readerItem)
        .map((item) =>
          item.kind === 'episode' && item.positionSec > 0
            ? { ...item, atLine: atLine(item.key, item.positionSec) }
            : item,
        ),
  };
  return { ...lists, itemChanges: createItemChanges(lists, now) };
}

import { BEGUN_ON_HOME } from '../../../src/reader/begunOnHome';
import type { ItemQuery, ReaderItem } from '../../../src/reader/records';
import type { Database, SqlValue, Statement } from '../../data/database';
import type { ItemLists } from '../readerStore';
import { NEWEST_FIRST } from './byAge';
import { createItemChanges } from './itemChanges';
import { LIST_COLUMNS, readerItem, selectItems } from './itemRows';
import { createLineCounter } from './lineCounter';
import { isOpen, openSince } from './unreadQuery';

const SUBSCRIBED = 'i.source_key not in (select key from browsed_sources)';

export function createItemLists(db: Database, now: () => number): ItemLists {
  const listed = selectItems(LIST_COLUMNS);
  const unread = db.prepare(`${listed}
    where ${SUBSCRIBED} and (${isOpen('i')} or i.key in (select value from json_each(?2)))
    ${NEWEST_FIRST}`);
  const begun = db.prepare(`${listed}
    where i.position_sec > 0 and i.finished_at is null order by i.read_at desc limit ${BEGUN_ON_HOME}`);
  const all = db.prepare(`${listed} where ${SUBSCRIBED} ${NEWEST_FIRST}`);
  const ofSource = db.prepare(`${listed} where i.source_key = ? ${NEWEST_FIRST}`);
  const atLine = createLineCounter(db);

  function* read(list: Statement, ...values: SqlValue[]): Iterable<ReaderItem> {
    for (const row of list.iterate(...values)) yield readerItem(row);
  }
  function* readSource(sourceKey: string): Iterable<ReaderItem> {
    for (const item of read(ofSource, sourceKey)) {
      const isBegun = item.kind === 'episode' && item.positionSec > 0;
      yield isBegun ? { ...item, atLine: atLine(item.key, item.positionSec) } : item;
    }
  }
  const readUnread = (keep: readonly string[]) =>
    read(unread, openSince(now()), JSON.stringify(keep));

  function readList(query: ItemQuery): Iterable<ReaderItem> {
    switch (query.list) {
      case 'unread':
        return readUnread(query.keep);
      case 'all':
        return read(all);
      case 'source':
        return readSource(query.key);
    }
  }

  return {
    unreadItems: async (keep) => [...readUnread(keep)],
    continuing: async () => [...read(begun)],
    allItems: async () => [...read(all)],
    sourceItems: async (sourceKey) => [...readSource(sourceKey)],
    itemChanges: createItemChanges(readList, now),
  };
}

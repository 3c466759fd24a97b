/*
 * Answers what the reader asks about its stored sources and makes a few small changes to their
 * rows. The statements are prepared once, when the store is created, and the methods only run them
 * and turn rows into plain values. A row in `browsed_sources` marks a source that is merely being
 * looked at: the list, the addresses, the count and `subscribed` leave such a source out, while
 * `source` finds it too. `unmarkBrowsed` makes a subscription of it.
 */
import type { Database } from '../../data/database';
import { isOpen, openSince } from '../items/unreadQuery';
import type { SourceStore } from '../readerStore';
import { sourceRecord } from './sourceRow';

export function createSourceStore(db: Database, now: () => number): SourceStore {
  // Counting `i.source_key` instead of `*` skips the row of nulls that the left join gives a
  // source without items, so all its counts are 0 and it sorts last.
  const list = db.prepare(`
    select s.*, count(i.source_key) as total,
      count(i.source_key) filter (where ${isOpen('i')}) as unread,
      count(i.source_key) filter (where i.members_only = 1) as members_total,
      count(i.source_key) filter (where i.members_only = 1 and ${isOpen('i')}) as members_unread
    from sources s left join items i on i.source_key = s.key
    where s.key not in (select key from browsed_sources)
    group by s.key order by coalesce(max(i.published_at), 0) desc`);
  const addresses = db.prepare(`
    select key, url from sources where key not in (select key from browsed_sources)`);
  const find = db.prepare('select * from sources where key = ?');
  const joined = db.prepare('select key, into_key from joined_sources where not is_given_up');
  const count = db.prepare(`
    select count(*) as total from sources where key not in (select key from browsed_sources)`);
  const findSubscribed = db.prepare(`
    select 1 from sources where key = ? and key not in (select key from browsed_sources)`);
  // Otherwise an unsubscribing on another machine, since the first look at it, would take this back.
  const add = db.prepare(`
    update sources set added_at = ? where key = ? and key in (select key from browsed_sources)`);
  const unmark = db.prepare('delete from browsed_sources where key = ?');
  // The latest sign of use decides: marked at 100, an item read at 250 and no prep task give
  // max(100, 250, 0) = 250, expired for a limit of 300 but not for 200. Without `coalesce` a
  // single null would make the whole `max` null, and the source would never expire.
  const expired = db.prepare(`
    select b.key from browsed_sources b where max(b.at,
      coalesce((select max(read_at) from items where source_key = b.key), 0),
      coalesce((select max(t.updated_at) from prep_tasks t join items i on i.key = t.item_key
        where i.source_key = b.key), 0)) < ?`);
  const fetched = db.prepare('update sources set fetched_at = ?, last_error = ? where key = ?');
  const icon = db.prepare('update sources set icon_url = ? where key = ?');

  return {
    sources: () =>
      list.all(openSince(now())).map((row) => ({
        ...sourceRecord(row),
        total: Number(row.total),
        unread: Number(row.unread),
        membersTotal: Number(row.members_total),
        membersUnread: Number(row.members_unread),
      })),
    sourceAddresses: () =>
      addresses.all().map(({ key, url }) => ({ key: String(key), url: String(url) })),
    source(key) {
      const row = find.get(key);
      return row ? sourceRecord(row) : null;
    },
    joinedSources: () =>
      joined.all().map(({ key, into_key }) => ({ from: String(key), to: String(into_key) })),
    sourceCount: () => Number(count.get()?.total),
    subscribed: (key) => findSubscribed.get(key) !== undefined,
    unmarkBrowsed(key) {
      // Has to run before the mark goes, since `add` touches only marked sources. A source that is
      // subscribed to already keeps its date.
      add.run(now(), key);
      unmark.run(key);
    },
    expiredBrowsed: (before) => expired.all(before).map((row) => String(row.key)),
    markFetched: (key, error) => void fetched.run(now(), error, key),
    setIcon: (key, iconUrl) => void icon.run(iconUrl, key),
  };
}

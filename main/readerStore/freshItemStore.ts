import { DAY_MS } from '../../src/core/days';
import { shownName } from '../../src/reader/shownTexts';
import type { Database, SqlRow } from '../data/database';
import { BY_AGE, NEWEST_FIRST } from './itemRows';
import type { FreshItemStore } from './readerStore';
import { isOpen, openSince } from './unreadQuery';

/** Only new content is worth telling of and preparing unasked. Some feeds serve it a little late. */
const NEW_MS = 3 * DAY_MS;
const OPENED_MS = 14 * DAY_MS;

/**
 * A hotel's login page stands in for feeds, and would for sound and articles: nobody would ask for
 * those again.
 */
export const ANSWERED = 'i.source_key in (select key from sources where last_error is null)';

const keyOf = (row: SqlRow) => String(row.key);

/** Lists of source keys are passed as JSON. */
export function createFreshItemStore(db: Database, now: () => number): FreshItemStore {
  // Machines often start before their network, and some sound comes minutes after its feed names it:
  // what couldn't be loaded is tried again. It comes last, since it may never be there.
  const toPrepare = db.prepare(`
    select i.key from items i left join prep_tasks t on t.item_key = i.key
    where i.published_at > ?1 and i.audio_url is not null and i.read_at is null
      and (i.source_key in (select source_key from items where read_at > ?2)
        or i.source_key in (select value from json_each(?3)))
      and i.source_key not in (select value from json_each(?4))
      and i.source_key not in (select key from browsed_sources) and ${ANSWERED}
      and (t.item_key is null or (t.origin = 'auto'
        and t.error_code in ('offline', 'blocked', 'interrupted', 'stalled')))
    order by t.item_key is not null, ${BY_AGE} limit ?5`);
  const toFetch = db.prepare(`
    select i.key from items i
    where i.published_at > ? and i.kind = 'article' and i.article_text is null
      and i.read_at is null and i.source_key in (select value from json_each(?)) and ${ANSWERED}
    ${NEWEST_FIRST} limit ?`);
  const fresh = db.prepare(`
    select i.source_key, i.title, s.title as source_title
    from items i join sources s on s.key = i.source_key
    where i.is_fresh = 1 and ${isOpen('i')} and (i.published_at is null or i.published_at >= ?2)
      and i.source_key in (select value from json_each(?3))
    ${NEWEST_FIRST}`);
  const endFresh = db.prepare('update items set is_fresh = null where is_fresh = 1');

  return {
    autoPrepKeys(limit, choice) {
      const { recent = choice === undefined, on = [], off = [] } = choice ?? {};
      const openedSince = recent ? now() - OPENED_MS : Number.MAX_SAFE_INTEGER;
      return toPrepare
        .all(now() - NEW_MS, openedSince, JSON.stringify(on), JSON.stringify(off), limit)
        .map(keyOf);
    },
    prefetchKeys: (sourceKeys, limit) =>
      toFetch.all(now() - NEW_MS, JSON.stringify(sourceKeys), limit).map(keyOf),
    freshItems: (sourceKeys, since) =>
      db.transaction(() => {
        const rows = fresh.all(openSince(now()), since - NEW_MS, JSON.stringify(sourceKeys));
        endFresh.run();
        return rows.map((row) => ({
          sourceKey: String(row.source_key),
          title: shownName(String(row.title)),
          sourceTitle: shownName(String(row.source_title)),
        }));
      }),
  };
}

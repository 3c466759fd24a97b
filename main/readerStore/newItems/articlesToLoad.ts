import { NEWS_MS } from '../../../src/reader/howLongUnreadOrNew';
import type { Database } from '../../data/database';
import { NEWEST_FIRST } from '../items/byAge';
import type { FreshItemStore } from '../readerStore';
import { ANSWERED } from './onlyIfAnswered';

/** How many new articles are loaded at each look at the feeds. */
export const ARTICLES_LOADED_AT_ONCE = 5;

/** Which new articles are loaded before anybody opens them. */
export function createArticlesToLoad(
  db: Database,
  now: () => number,
): Pick<FreshItemStore, 'prefetchKeys'> {
  const toFetch = db.prepare(`
    select i.key from items i
    where i.published_at > ? and i.kind = 'article' and i.article_text is null
      and i.read_at is null and i.source_key in (select value from json_each(?)) and ${ANSWERED}
    ${NEWEST_FIRST} limit ?`);

  return {
    prefetchKeys: (sourceKeys, limit) =>
      toFetch.all(now() - NEWS_MS, JSON.stringify(sourceKeys), limit).map(({ key }) => String(key)),
  };
}

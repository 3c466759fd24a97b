import type { Feed, FeedItem, FeedMeta, ItemKind } from '../../../src/reader/records';
import { itemKeyOf } from '../../../src/reader/sameEpisode';
import { pickTranscript } from '../../../src/reader/transcripts';
import type { Database } from '../../data/database';
import { adoptProgress } from '../items/itemProgress';
import { createSearchIndex } from '../search/searchIndex';
import { compareWithStored, type FeedNews } from './feedNews';
import { createItemMover } from './itemMoves';
import { createItemReplacer } from './newItemsWithOldIds';

function kindOf(item: FeedItem, feed: Feed): ItemKind {
  if (item.audioUrl) return 'episode';
  return feed.kind === 'youtube' ? 'video' : 'article';
}

/** An old value stays where the feed no longer gives one. */
const KEPT = [
  'published_at',
  'duration_sec',
  'audio_url',
  'audio_type',
  'image_url',
  'members_only',
];
const REPLACED = [
  'title',
  'summary',
  'body',
  'link',
  'episode',
  'transcript',
  'place',
  'feed_date',
];
const ITEM_COLUMNS = ['key', 'source_key', 'is_fresh', 'kind', ...REPLACED, ...KEPT];

function newValue(column: string): string {
  // Some sites publish the text first, and its sound a little later.
  if (column === 'kind') return "iif(excluded.kind = 'episode', 'episode', kind)";
  // Feeds often count without the advertisements in a recording. Whoever played it knows better.
  if (column === 'duration_sec') {
    const heard = 'iif(position_sec > 0 and kind = excluded.kind, duration_sec, null)';
    return `coalesce(${heard}, excluded.duration_sec, duration_sec)`;
  }
  return KEPT.includes(column) ? `coalesce(excluded.${column}, ${column})` : `excluded.${column}`;
}
const CHANGEABLE = ['kind', ...REPLACED, ...KEPT];

const SAVE_SOURCE = `
  insert into sources (key, kind, url, title, author, description, image_url, site_url, language,
    added_at)
  values (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, ?10)
  on conflict (key) do update set kind = ?2, url = ?3, title = ?4, author = ?5, description = ?6,
    image_url = ?7, site_url = ?8, language = ?9, last_error = null, etag = null,
    last_modified = null`;

/** Touches no row that stays as it is: most of a feed is known at every refresh. */
const SAVE_ITEM = `
  insert into items (${ITEM_COLUMNS.join(', ')}) values (${ITEM_COLUMNS.map(() => '?').join(', ')})
  on conflict (key) do update
  set ${CHANGEABLE.map((column) => `${column} = ${newValue(column)}`).join(', ')}
  where ${CHANGEABLE.map((column) => `${column} is not ${newValue(column)}`).join(' or ')}`;

type Step = () => void;

/**
 * Cuts the saving of a feed into steps, each of which leaves everything whole. When it was fetched,
 * and what it is recognised by, come last: after a run that was killed before, the next one asks for
 * all of it at once.
 */
export function createFeedSteps(
  db: Database,
  now: () => number,
): (key: string, url: string, feed: Feed, meta: FeedMeta) => Step[] {
  const index = createSearchIndex(db);
  const saveSource = db.prepare(SAVE_SOURCE);
  const saveItem = db.prepare(SAVE_ITEM);
  const saveMeta = db.prepare(`
    update sources set etag = ?, last_modified = ?, fetched_at = ? where key = ?`);
  const adopt = adoptProgress(db);
  const moveItem = createItemMover(db);
  const replaceItem = createItemReplacer(db);
  const compare = compareWithStored(db, now);

  function sourceStep(key: string, url: string, feed: Feed) {
    const { kind, title, author = null, description, imageUrl, siteUrl, language } = feed;
    const optional = [imageUrl, siteUrl, language].map((value) => value ?? null);
    saveSource.run(key, kind, url, title, author, description, ...optional, now());
    const body = `${author ?? ''} ${description}`;
    index.put({ key, kind: 'source', source: key, title, body });
  }

  function itemStep(source: string, feed: Feed, item: FeedItem, news: FeedNews) {
    const { places, isFirst, dates, replaced } = news;
    const key = itemKeyOf(source, item);
    const { listedAt = null, feedDate = null } = dates.get(key) ?? {};
    if (replaced.has(key)) {
      replaceItem(key, listedAt);
      index.removeOf(key, 'line');
    }
    const transcript = pickTranscript(item.transcripts, feed.language);
    const { changes } = saveItem.run(
      key,
      source,
      isFirst ? null : 1,
      kindOf(item, feed),
      item.title,
      item.summary,
      item.body ?? null,
      item.link ?? null,
      item.episode ?? null,
      transcript && JSON.stringify(transcript),
      places.get(key) ?? null,
      feedDate,
      listedAt,
      // Hosts that don't know it write 0; the player may have told it.
      item.durationSec || null,
      item.audioUrl ?? null,
      item.audioType ?? null,
      item.imageUrl ?? null,
      item.membersOnly === undefined ? null : Number(item.membersOnly),
    );
    if (changes) index.put({ key, kind: 'item', source, title: item.title, body: item.summary });
  }

  return (key, url, feed, { etag = null, lastModified = null }) => {
    const news = compare(key, feed);
    return [
      () => sourceStep(key, url, feed),
      ...news.moves.map((move) => () => {
        moveItem(move);
        index.rename(move.from, move.to, key);
      }),
      ...feed.items.map((item) => () => itemStep(key, feed, item, news)),
      () => {
        adopt(key);
        saveMeta.run(etag, lastModified, now(), key);
      },
    ];
  };
}

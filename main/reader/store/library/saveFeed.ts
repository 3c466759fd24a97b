/*
 * Writes a fetched feed into the database and tells which of its items are new or changed. The SQL
 * texts are put together from the column lists when the module loads, and prepared once for each
 * writer. A save stores the source first, then its items one by one, and at last runs `adopt` for
 * the source.
 */
import type { Database } from '../../../../src/data/database';
import { itemKeyOf } from '../../../../src/reader/keys';
import type { Feed, FeedItem, FeedMeta, ItemKind } from '../../../../src/reader/records';
import { pickTranscript } from '../../../../src/reader/transcripts';
import { adoptProgress } from './adoptProgress';

/**
 * Audio decides first: an item with audio is an episode even in a YouTube feed.
 */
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
/**
 * These take the feed's value even when it is null, so a link that the feed drops is also dropped
 * here.
 */
const REPLACED = ['title', 'summary', 'body', 'link', 'episode', 'transcript'];
/**
 * The order must match the values given to `saveItem.run`, which are bound by position. A column
 * added or moved here has to be added or moved there, too.
 */
const ITEM_COLUMNS = ['key', 'source_key', 'kind', ...REPLACED, ...KEPT];

/**
 * With 'a.png' stored and null in the feed, a kept column gives coalesce(null, 'a.png'), which is
 * 'a.png' again and so counts as no change.
 */
const newValue = (column: string) =>
  KEPT.includes(column) ? `coalesce(excluded.${column}, ${column})` : `excluded.${column}`;
/**
 * Both the `set` and the `where` of the upsert come from this list. `kind` isn't in it, so an item
 * keeps the kind it was first stored with.
 */
const CHANGEABLE = [...REPLACED, ...KEPT];

/**
 * `?12` fills both `fetched_at` and `added_at` in a new row; the update leaves `added_at` alone,
 * so the first date stays.
 */
const SAVE_SOURCE = `
  insert into sources (key, kind, url, title, author, description, image_url, site_url, language,
    etag, last_modified, fetched_at, added_at)
  values (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, ?10, ?11, ?12, ?12)
  on conflict (key) do update set kind = ?2, url = ?3, title = ?4, author = ?5, description = ?6,
    image_url = ?7, site_url = ?8, language = ?9, etag = ?10, last_modified = ?11, fetched_at = ?12,
    last_error = null`;

/** Touches no row that stays as it is: most of a feed is known at every refresh. */
const SAVE_ITEM = `
  insert into items (${ITEM_COLUMNS.join(', ')}) values (${ITEM_COLUMNS.map(() => '?').join(', ')})
  on conflict (key) do update
  set ${CHANGEABLE.map((column) => `${column} = ${newValue(column)}`).join(', ')}
  where ${CHANGEABLE.map((column) => `${column} is not ${newValue(column)}`).join(' or ')}`;

export interface FeedWriter {
  /** Answers the keys of the items that are new or changed. */
  save(key: string, url: string, feed: Feed, meta: FeedMeta): string[];
}

/** To be called inside a transaction. */
export function createFeedWriter(db: Database, now: () => number): FeedWriter {
  const saveSource = db.prepare(SAVE_SOURCE);
  const saveItem = db.prepare(SAVE_ITEM);
  const adopt = adoptProgress(db);

  return {
    save(key, url, feed, meta) {
      saveSource.run(
        key,
        feed.kind,
        url,
        feed.title,
        feed.author ?? null,
        feed.description,
        feed.imageUrl ?? null,
        feed.siteUrl ?? null,
        feed.language ?? null,
        meta.etag ?? null,
        meta.lastModified ?? null,
        now(),
      );
      // A set, because a feed may list the same key twice.
      const changed = new Set<string>();
      for (const item of feed.items) {
        const itemKey = itemKeyOf(key, item);
        const transcript = pickTranscript(item.transcripts, feed.language);
        // An undefined `membersOnly` goes in as null and keeps what is stored, while false goes in
        // as 0 and replaces it.
        const { changes } = saveItem.run(
          itemKey,
          key,
          kindOf(item, feed),
          item.title,
          item.summary,
          item.body ?? null,
          item.link ?? null,
          item.episode ?? null,
          transcript && JSON.stringify(transcript),
          item.publishedAt ?? null,
          item.durationSec ?? null,
          item.audioUrl ?? null,
          item.audioType ?? null,
          item.imageUrl ?? null,
          item.membersOnly === undefined ? null : Number(item.membersOnly),
        );
        // `changes` is 0 where the upsert's `where` found no difference.
        if (changes) changed.add(itemKey);
      }
      adopt(key);
      return [...changed];
    },
  };
}

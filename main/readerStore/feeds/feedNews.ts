/*
 * Compares a fetched feed with the stored rows of its source and tells what saving it has to
 * respect. Moves are found first, since replaced items, dates and places are all judged by the
 * keys that items will have afterwards. It only reads, and has to run before the saving, which
 * clears `last_error` and changes the rows compared here.
 */
import type { Feed, ItemMove } from '../../../src/reader/records';
import { itemKeyOf } from '../../../src/reader/sameEpisode';
import type { Database } from '../../data/database';
import { feedPlaces } from '../items/byAge';
import { numberOrNull, textOrNull } from '../values';
import { datesOf, type ItemDates } from './datesAhead';
import { findRenewed, isReplaced } from './oldEpisodesListedAgain';

/** How a feed differs from what is stored of it. */
export interface FeedNews {
  /** Nothing was ever fetched from it. */
  readonly isFirst: boolean;
  /** Known items that it lists under another key. */
  readonly moves: readonly ItemMove[];
  /** Keys that stand for other items than before. */
  readonly replaced: ReadonlySet<string>;
  readonly dates: ReadonlyMap<string, ItemDates>;
  /** Where each item stands in it. */
  readonly places: ReadonlyMap<string, number>;
}

export function compareWithStored(
  db: Database,
  now: () => number,
): (source: string, feed: Feed) => FeedNews {
  const find = db.prepare('select fetched_at, last_error from sources where key = ?');
  const stored = db.prepare(`
    select key, published_at, feed_date, audio_url, title, place from items where source_key = ?`);

  return (source, { items }) => {
    // What the feed said comes before the listed time, so that an item dated ahead is compared by
    // its feed's own date.
    const before = stored.all(source).map((row) => ({
      key: String(row.key),
      publishedAt: numberOrNull(row.feed_date ?? row.published_at),
      listedAt: numberOrNull(row.published_at),
      feedDate: numberOrNull(row.feed_date),
      audioUrl: textOrNull(row.audio_url),
      title: String(row.title),
      place: numberOrNull(row.place),
    }));
    const listed = items.map((item) => ({
      key: itemKeyOf(source, item),
      publishedAt: item.publishedAt ?? null,
      audioUrl: item.audioUrl ?? null,
      title: item.title,
    }));
    const moves = findRenewed(before, listed);
    const newKeys = new Map(moves.map(({ from, to }) => [from, to]));
    // A moved item is filed under its new key, and so keeps its dates and place.
    const known = new Map(before.map((item) => [newKeys.get(item.key) ?? item.key, item]));
    const places = [...known].flatMap(([key, { place }]) =>
      place === null ? [] : [[key, place] as const],
    );
    const last = find.get(source);
    // A source with an error and no items counts as new, even if `fetched_at` is set.
    const hasOnlyFailed = known.size === 0 && last?.last_error !== null;
    const replaced = new Set(
      listed.flatMap((item) => {
        const old = known.get(item.key);
        return old && isReplaced(old, item) ? [item.key] : [];
      }),
    );
    const at = now();
    const dates = listed.map(({ key, publishedAt }) => {
      // A replaced item must not inherit dates. At 100, an item dated 500 and first listed at 40
      // stays at 40; a replaced one gets 100.
      const old = replaced.has(key) ? undefined : known.get(key);
      return [key, datesOf(publishedAt, old, at)] as const;
    });
    return {
      // A run that was killed may have stored a part of it.
      isFirst: !last || last.fetched_at === null || hasOnlyFailed,
      moves,
      replaced,
      dates: new Map(dates),
      places: feedPlaces(
        listed.map(({ key }) => key),
        new Map(places),
      ),
    };
  };
}

import { itemKeyOf } from '../../../src/reader/feedKeys';
import type { Feed, ItemMove } from '../../../src/reader/records';
import type { Database } from '../../data/database';
import { numberOrNull, textOrNull } from '../values';
import { feedPlaces } from './feedPlaces';
import { findRenewed } from './renewedItems';

/** How a feed differs from what is stored of it. */
export interface FeedNews {
  /** Nothing was ever fetched from it. */
  readonly isFirst: boolean;
  /** Known items that it lists under another key. */
  readonly moves: readonly ItemMove[];
  /** Where each item stands in it. */
  readonly places: ReadonlyMap<string, number>;
}

export function compareWithStored(db: Database): (source: string, feed: Feed) => FeedNews {
  const find = db.prepare('select fetched_at, last_error from sources where key = ?');
  const stored = db.prepare(`
    select key, published_at, audio_url, title, place from items where source_key = ?`);

  return (source, { items }) => {
    const known = stored.all(source).map((row) => ({
      key: String(row.key),
      publishedAt: numberOrNull(row.published_at),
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
    const moves = findRenewed(known, listed);
    const newKeys = new Map(moves.map(({ from, to }) => [from, to]));
    const places = known.flatMap(({ key, place }) =>
      place === null ? [] : [[newKeys.get(key) ?? key, place] as const],
    );
    const before = find.get(source);
    const hasOnlyFailed = known.length === 0 && before?.last_error !== null;
    return {
      // A run that was killed may have stored a part of it.
      isFirst: !before || before.fetched_at === null || hasOnlyFailed,
      moves,
      places: feedPlaces(
        listed.map(({ key }) => key),
        new Map(places),
      ),
    };
  };
}

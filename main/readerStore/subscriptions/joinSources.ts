import { isPrivateFeed } from '../../../src/reader/privateFeeds';
import { feedUrlKey } from '../../../src/reader/sameSubscription';
import type { Database } from '../../data/database';
import { createProgressCarrier } from '../items/itemProgress';
import type { SearchIndex } from '../search/searchIndex';
import { createItemJoiner } from './joinItems';
import { syncedSource } from './sourceRow';

export interface SourceJoin {
  readonly from: string;
  readonly into: string;
  /** Another machine has given it up, so its row is gone for good. */
  readonly isGivenUp: boolean;
}

export interface SourceJoiner {
  /** The key of the subscription that has taken in a given one, or that one's own. */
  keyOf(sourceKey: string): string;
  /** A subscription goes, and those that it has taken in go with it. */
  forget(sourceKey: string): void;
  /** Subscriptions that stand beside another one to the same show. */
  due(): readonly SourceJoin[];
  /** Each leaves everything whole. */
  steps(join: SourceJoin): readonly (() => void)[];
}

const FACTS = ['author', 'image_url', 'site_url', 'icon_url', 'language', 'fetched_at'];

export function createSourceJoiner(db: Database, index: SearchIndex): SourceJoiner {
  const givenUp = db.prepare(`
    select key, into_key from joined_sources where is_given_up`);
  const eldestFirst = db.prepare(`
    select key, url from sources
    where key not in (select key from browsed_sources) and key not in (select key from joined_sources where is_given_up)
    order by added_at, key`);
  // Those that both have come last: a join that was killed is recognised by them, and goes on.
  const itemsOf = db.prepare(`
    select key, ?2 || substr(key, length(?1) + 1) in (select key from items) as is_shared
    from items where source_key = ?1 order by is_shared`);
  const count = db.prepare('select count(*) as total from items where source_key = ?');
  const joinItem = createItemJoiner(db, index);
  const find = db.prepare('select * from sources where key = ?');
  const fill = db.prepare(`
    update sources as s set ${FACTS.map((fact) => `${fact} = coalesce(s.${fact}, f.${fact})`).join(', ')}
    from sources f where s.key = ?2 and f.key = ?1`);
  const parked = db.prepare(`
    select key, value from sync_rows
    where kind = 'reader_progress' and key > ?1 || '#' and key < ?1 || '$'`);
  const isMoved = db.prepare('select 1 from item_moves where old_key = ?');
  const unpark = db.prepare("delete from sync_rows where kind = 'reader_progress' and key = ?");
  const carry = createProgressCarrier(db);
  const park = db.prepare(`
    insert or replace into sync_rows (kind, key, value, at) values ('source', ?, ?, ?)`);
  const lead = db.prepare('update joined_sources set into_key = ?2 where into_key = ?1');
  const link = db.prepare('insert into joined_sources (key, into_key) values (?, ?)');
  const unlink = db.prepare('delete from joined_sources where key = ?');
  const note = db.prepare('insert or replace into item_moves (old_key, new_key) values (?, ?)');
  const remove = db.prepare('delete from sources where key = ?');
  const current = db.prepare(`
    select into_key from joined_sources where key = ? and not is_given_up`);
  const takenIn = db.prepare('select key from joined_sources where into_key = ?');
  const removeRow = db.prepare("delete from sync_rows where kind = 'source' and key = ?");

  function end({ from, into, isGivenUp }: SourceJoin) {
    const row = find.get(from);
    if (!row) return;
    for (const { key, value } of parked.all(from)) {
      if (isGivenUp) unpark.run(key ?? null);
      else if (!isMoved.get(key ?? null))
        carry(into + String(key).slice(from.length), JSON.parse(String(value)));
    }
    fill.run(from, into);
    lead.run(from, into);
    const { key, value, at } = syncedSource(row);
    if (isGivenUp) unlink.run(from);
    else {
      park.run(key, JSON.stringify(value), at);
      link.run(from, into);
    }
    note.run(from, into);
    remove.run(from);
  }

  /** A host that closes may lead all of its shows to one feed of its own, which makes them no one show. */
  function isSameShow(from: string, into: string): boolean {
    const items = itemsOf.all(from, into);
    const shared = items.filter(({ is_shared }) => is_shared === 1).length;
    const fewer = Math.min(items.length, Number(count.get(into)?.total));
    return fewer === 0 || shared > fewer / 2;
  }

  return {
    keyOf: (key) => String(current.get(key)?.into_key ?? key),
    forget(into) {
      for (const { key } of takenIn.all(into)) {
        removeRow.run(key ?? null);
        for (const row of parked.all(key ?? null)) unpark.run(row.key ?? null);
      }
    },
    due() {
      const left = givenUp.all().map(({ key, into_key }) => ({
        from: String(key),
        into: String(into_key),
        isGivenUp: true,
      }));
      // The address of a private feed is a credential, which tells more than its key.
      const shows = Map.groupBy(
        eldestFirst.all().filter(({ url }) => !isPrivateFeed(String(url))),
        ({ url }) => feedUrlKey(String(url)),
      );
      const twins = [...shows.values()].flatMap(([eldest, ...others]) =>
        others.map(({ key }) => ({
          from: String(key),
          into: String(eldest?.key),
          isGivenUp: false,
        })),
      );
      return [...left, ...twins.filter(({ from, into }) => isSameShow(from, into))];
    },
    steps: (join) => [
      ...itemsOf.all(join.from, join.into).map(({ key }) => () => {
        joinItem(String(key), join.into + String(key).slice(join.from.length), join.into);
      }),
      () => end(join),
    ],
  };
}

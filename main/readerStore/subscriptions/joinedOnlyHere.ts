import type { Database, SqlRow } from '../../data/database';
import { createProgressCarrier } from '../items/itemProgress';

/**
 * A show that moved stands twice where it was subscribed to at both addresses, maybe on two machines.
 * The elder subscription takes in the other one, whose row stays among those that travel: a row that
 * is missing would be deleted on the other machines, which may go by it.
 */
export function addJoinedSources(db: Database): void {
  db.exec(`
    create table if not exists joined_sources (
      key text primary key,
      into_key text not null references sources(key) on delete cascade,
      is_given_up integer not null default 0
    );
    create trigger if not exists sources_stand_again after insert on sources begin
      delete from joined_sources where key = new.key;
      delete from sync_rows where kind = 'source' and key = new.key;
    end;
  `);
}

/** What other machines do with subscriptions that were taken in here. */
export interface JoinedSources {
  /** Takes a change of such a subscription. False for any other one. */
  applySource(key: string, value: Readonly<Record<string, unknown>> | null): boolean;
  /**
   * A subscription was given up that has taken in another one. Answers that one, which stands by itself
   * again and is to have all items; undefined where there is none.
   */
  giveUp(key: string): string | undefined;
  /** Whether an item's progress is gone only because its subscription was given up. */
  isGivenUp(itemKey: string): boolean;
  /** Gives progress to the item that stands in the place of a given one. */
  carryProgress(itemKey: string, value: unknown): void;
}

export function createJoinedSources(db: Database): JoinedSources {
  const find = db.prepare('select 1 from joined_sources where key = ? and not is_given_up');
  const forget = db.prepare('delete from joined_sources where key = ?');
  const park = db.prepare(`
    insert or replace into sync_rows (kind, key, value, at) values ('source', ?, ?, ?)`);
  const unpark = db.prepare("delete from sync_rows where kind = 'source' and key = ?");
  const takenIn = db.prepare(`
    select j.key, r.value from joined_sources j join sync_rows r on r.kind = 'source' and r.key = j.key
    where j.into_key = ? order by r.at, j.key limit 1`);
  const add = db.prepare(`
    insert into sources (key, kind, url, title, added_at) select ?1, value ->> 'kind',
      value ->> 'url', value ->> 'title', value ->> 'addedAt' from sync_rows
    where kind = 'source' and key = ?1`);
  const lead = db.prepare('update joined_sources set into_key = ?2 where into_key = ?1');
  const markGivenUp = db.prepare(`
    insert into joined_sources (key, into_key, is_given_up) values (?, ?, 1)`);
  const links = db.prepare(`
    select key, into_key, is_given_up from joined_sources
    where substr(?1, 1, length(key) + 1) = key || '#'`);
  const carry = createProgressCarrier(db);
  const linksOf = (itemKey: string): readonly SqlRow[] => links.all(itemKey);

  return {
    applySource(key, value) {
      if (!find.get(key)) return false;
      if (value) park.run(key, JSON.stringify(value), Number(value.addedAt));
      else {
        unpark.run(key);
        forget.run(key);
      }
      return true;
    },
    giveUp(key) {
      const row = takenIn.get(key);
      if (!row) return undefined;
      const other = String(row.key);
      add.run(other);
      lead.run(key, other);
      markGivenUp.run(key, other);
      return other;
    },
    isGivenUp: (itemKey) => linksOf(itemKey).some((row) => row.is_given_up === 1),
    carryProgress(itemKey, value) {
      for (const { key, into_key } of linksOf(itemKey)) {
        carry(String(into_key) + itemKey.slice(String(key).length), value);
      }
    },
  };
}

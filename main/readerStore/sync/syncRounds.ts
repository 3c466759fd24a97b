import type { Database } from '../../data/database';

/**
 * How often the account sync has begun anew with this database. The sync remembers the number, too:
 * after a power cut or with a restored backup it is smaller here, and what is missing was not deleted.
 */
export interface SyncRounds {
  syncRound(): number;
  /** Counts on, from the sync's number if that is higher, and answers the new one. */
  startSyncRound(remembered: number): number;
  /** Returns once everything stored so far, in any thread, is on the disk itself. */
  flush(): void;
}

/** Earlier versions may have exchanged what an older database holds, which was the first round. */
export function addSyncRounds(db: Database, hadTables: boolean): void {
  db.exec(`
    create table if not exists sync_rounds (round integer not null);
    insert into sync_rounds select ${Number(hadTables)} where not exists (select 1 from sync_rounds);
  `);
}

export function createSyncRounds(db: Database): SyncRounds {
  const find = db.prepare('select round from sync_rounds');
  const raise = db.prepare('update sync_rounds set round = max(round, ?) + 1 returning round');
  const startSyncRound = (remembered: number) => Number(raise.get(remembered)?.round);
  return {
    syncRound: () => Number(find.get()?.round),
    startSyncRound,
    // The host's connection waits for the disk with each write, and all threads share one log.
    flush: () => void startSyncRound(0),
  };
}

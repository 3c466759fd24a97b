/*
 * Opens the reader's database and puts the parts of the store together into one object over a
 * single connection. The heavy jobs go to a thread of their own if one is given, otherwise they
 * run on the host's connection. Both ways offer the same methods, so callers needn't know which is
 * in use.
 */
import type { Worker } from 'node:worker_threads';
import { noteDamage } from './database/damagedDatabase';
import { createTurns, withFirstTurn } from './database/hostWritesFirst';
import { openReaderDatabase } from './database/openReaderDatabase';
import { createItemMoves } from './feeds/itemMoves';
import { createReusedIds } from './feeds/newItemsWithOldIds';
import { createItemStore } from './items/itemStore';
import { createPrepTaskStore } from './items/prepTaskStore';
import { createArticlesToLoad } from './newItems/articlesToLoad';
import { createEpisodesToPrepare } from './newItems/episodesToPrepare';
import { createItemsToTellOf } from './newItems/itemsToTellOf';
import type { ReaderStore } from './readerStore';
import { createSourceStore } from './subscriptions/sourceStore';
import { createSyncedRecords } from './sync/syncedRecords';
import { createSyncRounds } from './sync/syncRounds';
import { createSyncRows } from './sync/syncRows';
import { createStoreJobs } from './thread/storeJobs';
import { type StorePlace, startStoreThread } from './thread/storeThread';

interface ThreadDeps {
  /** Starts `storeWorker` over the same file. */
  readonly startWorker: (place: StorePlace) => Worker;
  /** A list of items can't be read, and looks empty. */
  readonly onUnreadable: (error: Error) => void;
}

/** Without a thread the host does its work. */
export function openReaderStore(
  file: string,
  now: () => number = Date.now,
  thread?: ThreadDeps,
): ReaderStore {
  // Shared by the host's connection and the thread, so both must get this same object.
  const turns = createTurns();
  const db = withFirstTurn(openReaderDatabase(file), turns);
  // Only now: the file may just have been brought up to date.
  const ownThread =
    thread &&
    startStoreThread(
      { file, turns },
      {
        startWorker: thread.startWorker,
        // The damage is noted for any job, but only a failed list is reported, since it would look
        // empty.
        onDamage(error, isList) {
          noteDamage(file);
          if (isList) thread.onUnreadable(error);
        },
      },
    );
  const works = ownThread ?? createStoreJobs(db, now);
  // Kept by name because `syncApply` below wraps the method of the same name.
  const syncRows = createSyncRows(db, now);
  return {
    ...createSourceStore(db, now),
    ...createItemStore(db, now),
    ...createItemMoves(db),
    ...createReusedIds(db),
    ...createPrepTaskStore(db, now),
    ...createEpisodesToPrepare(db, now),
    ...createArticlesToLoad(db, now),
    ...createItemsToTellOf(db, now),
    ...createSyncedRecords(db, now),
    ...syncRows,
    ...createSyncRounds(db),
    ...works,
    // Stands after the spreads to replace the plain `syncApply`. A source that was added may be
    // one that is here already, so the sources are joined before the caller hears of the result.
    async syncApply(changes) {
      const done = syncRows.syncApply(changes);
      if (done.added.length > 0) await works.joinSources();
      return done;
    },
    close() {
      // The thread is stopped before the host closes its own connection.
      ownThread?.stop();
      db.close();
    },
  };
}

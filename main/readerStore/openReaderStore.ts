import type { Worker } from 'node:worker_threads';
import { createArticlesToLoad } from './articlesToLoad';
import { noteDamage } from './damagedDatabase';
import { createEpisodesToPrepare } from './episodesToPrepare';
import { createTurns, withFirstTurn } from './hostWritesFirst';
import { createItemMoves } from './itemMoves';
import { createItemStore } from './itemStore';
import { createItemsToTellOf } from './itemsToTellOf';
import { createLibrary } from './library';
import { type LibraryPlace, startLibraryThread } from './libraryThread';
import { openReaderDatabase } from './openReaderDatabase';
import { createPrepTaskStore } from './prepTaskStore';
import type { ReaderStore } from './readerStore';
import { createReplacedItems } from './replacedItems';
import { createSourceStore } from './sourceStore';
import { createSyncedRecords } from './syncedRecords';
import { createSyncRounds } from './syncRounds';
import { createSyncRows } from './syncRows';

interface ThreadDeps {
  /** Starts `libraryWorker` over the same file. */
  readonly startWorker: (place: LibraryPlace) => Worker;
  /** A list of items can't be read, and looks empty. */
  readonly onUnreadable: (error: Error) => void;
}

/** Without a thread the host does the library's work. */
export function openReaderStore(
  file: string,
  now: () => number = Date.now,
  thread?: ThreadDeps,
): ReaderStore {
  const turns = createTurns();
  const db = withFirstTurn(openReaderDatabase(file), turns);
  // Only now: the file may just have been brought up to date.
  const library =
    thread &&
    startLibraryThread(
      { file, turns },
      {
        startWorker: thread.startWorker,
        onDamage(error, isList) {
          noteDamage(file);
          if (isList) thread.onUnreadable(error);
        },
      },
    );
  const works = library ?? createLibrary(db, now);
  const syncRows = createSyncRows(db, now);
  return {
    ...createSourceStore(db, now),
    ...createItemStore(db, now),
    ...createItemMoves(db),
    ...createReplacedItems(db),
    ...createPrepTaskStore(db, now),
    ...createEpisodesToPrepare(db, now),
    ...createArticlesToLoad(db, now),
    ...createItemsToTellOf(db, now),
    ...createSyncedRecords(db, now),
    ...syncRows,
    ...createSyncRounds(db),
    ...works,
    async syncApply(changes) {
      const done = syncRows.syncApply(changes);
      if (done.added.length > 0) await works.joinSources();
      return done;
    },
    close() {
      library?.stop();
      db.close();
    },
  };
}

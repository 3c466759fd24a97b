// The reader's database, one for each account.
import { createFreshItemStore } from './freshItemStore';
import { createItemStore } from './itemStore';
import { createLibrary } from './library';
import type { LibraryThread } from './libraryThread';
import { openReaderDatabase } from './openReaderDatabase';
import { createPrepTaskStore } from './prepTaskStore';
import type { ReaderStore } from './readerStore';
import { createSourceStore } from './sourceStore';
import { createSyncedRecords } from './syncedRecords';
import { createSyncRows } from './syncRows';

export { expireReader } from './expireReader';
export { hasSources } from './hasSources';
export { isFinished } from './itemStore';
export { startLibraryThread } from './libraryThread';
export type * from './readerStore';

/**
 * `startLibrary` starts a thread over the same file, once that is up to date. Without it the host
 * does the library's work.
 */
export function openReaderStore(
  file: string,
  now: () => number = Date.now,
  startLibrary?: () => LibraryThread,
): ReaderStore {
  const db = openReaderDatabase(file);
  const library = startLibrary?.();
  return {
    ...createSourceStore(db, now),
    ...createItemStore(db, now),
    ...createPrepTaskStore(db, now),
    ...createFreshItemStore(db, now),
    ...createSyncedRecords(db, now),
    ...createSyncRows(db, now),
    ...(library ?? createLibrary(db, now)),
    close() {
      library?.stop();
      db.close();
    },
  };
}

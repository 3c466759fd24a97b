// The reader's database, one for each account.
import { openReaderDatabase } from './openReaderDatabase';
import type { ReaderStore } from './readerStore';
import { createSyncedRecords, type SyncedRecords } from './syncedRecords';
import { createSyncRows, type SyncRows } from './syncRows';

export { expireReader } from './expireReader';
export { hasSources } from './hasSources';
export type * from './readerStore';

export function openReaderStore(
  file: string,
  now: () => number = Date.now,
): SyncedRecords & SyncRows & Pick<ReaderStore, 'removeSource' | 'close'> {
  const db = openReaderDatabase(file);
  const removeSource = db.prepare('delete from sources where key = ?');
  return {
    ...createSyncedRecords(db, now),
    ...createSyncRows(db, now),
    removeSource: async (key) => void removeSource.run(key),
    close: db.close,
  };
}

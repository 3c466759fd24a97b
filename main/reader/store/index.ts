// The reader's database, one for each account.
import { openReaderDatabase } from './openReaderDatabase';
import { createSyncedRecords, type SyncedRecords } from './syncedRecords';
import { createSyncRows, type SyncRows } from './syncRows';

export { expireReader } from './expireReader';
export { hasSources } from './hasSources';

export interface ReaderStore extends SyncedRecords, SyncRows {
  removeSource(key: string): void;
  close(): void;
}

export function openReaderStore(file: string, now: () => number = Date.now): ReaderStore {
  const db = openReaderDatabase(file);
  const removeSource = db.prepare('delete from sources where key = ?');
  return {
    ...createSyncedRecords(db, now),
    ...createSyncRows(db, now),
    removeSource: (key) => void removeSource.run(key),
    close: db.close,
  };
}

// The reader's database, one for each account.
import { openReaderDatabase } from './openReaderDatabase';
import { createSyncedRecords, type SyncedRecords } from './syncedRecords';

export { expireReader } from './expireReader';
export { hasSources } from './hasSources';

export interface ReaderStore extends SyncedRecords {
  close(): void;
}

export function openReaderStore(file: string, now: () => number = Date.now): ReaderStore {
  const db = openReaderDatabase(file);
  return { ...createSyncedRecords(db, now), close: db.close };
}

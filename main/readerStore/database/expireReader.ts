import { isPrivateFeed } from '../../../src/reader/privateFeeds';
import { openReaderDatabase } from './openReaderDatabase';

/**
 * Deletes what the account sync can bring back. Private feeds exist on this machine alone, so they
 * stay with everything that belongs to them.
 */
export function expireReader(file: string): void {
  const db = openReaderDatabase(file);
  try {
    db.transaction(() => {
      const forget = db.prepare('delete from sources where key = ?');
      for (const { key, url } of db.prepare('select key, url from sources').all()) {
        if (!isPrivateFeed(String(url))) forget.run(String(key));
      }
      db.exec(`
        delete from sync_rows;
        delete from search_fts where rowid in
          (select id from search_rows where source not in (select key from sources));
        delete from search_rows where source not in (select key from sources);
      `);
    });
  } finally {
    db.close();
  }
}

/*
 * Reads the feed addresses of subscribed shows from the database of Apple Podcasts on macOS.
 */
import { homedir } from 'node:os';
import { join } from 'node:path';
import { readForeignRows } from '../../data/sqlite';

const APPLE_LIBRARY =
  'Library/Group Containers/243LU875E5.groups.com.apple.podcasts/Documents/MTLibrary.sqlite';

/** The subscriptions of the system's own podcast application; null where it has none. */
export function applePodcastFeeds(
  file = join(homedir(), APPLE_LIBRARY),
  platform: string = process.platform,
): string[] | null {
  // Null means that the library can't be had, here or after a failed read; an empty list means
  // that it holds no subscribed show with a feed address.
  if (platform !== 'darwin') return null;
  try {
    const rows = readForeignRows(
      file,
      'select ZFEEDURL as url from ZMTPODCAST where ZFEEDURL is not null and ZSUBSCRIBED = 1',
    );
    return rows.map(({ url }) => String(url));
  } catch (error) {
    console.warn('[Tessaline] 读不到苹果播客的订阅：', String(error));
    return null;
  }
}

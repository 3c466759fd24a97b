import { isPrivateFeed } from '../../../src/reader/privateFeeds';
import { sellsTranscripts } from '../../../src/reader/sellsTranscripts';

/** An episode as others would know it. */
export interface SharedEpisode {
  readonly key: string;
  readonly audioUrl: string | null;
  readonly feedUrl: string | null;
  readonly showTitle: string;
}

const FEED_ITEM_KEY = /^(?:podcast|rss):[^#\s]+#\S/;

/** Whether an episode's transcript may be asked for and offered to other users. */
export function shareable({ key, audioUrl, feedUrl, showTitle }: SharedEpisode): boolean {
  if (!FEED_ITEM_KEY.test(key)) return false;
  if (!audioUrl || isPrivateFeed(audioUrl) || !feedUrl || isPrivateFeed(feedUrl)) return false;
  if (sellsTranscripts({ title: showTitle, feedUrl })) return false;
  return !key.startsWith('rss:') || !isPrivateFeed(key.slice('rss:'.length, key.indexOf('#')));
}

import { isPrivateFeed } from '../../../src/reader/privateFeeds';

/** An episode as others would know it. */
export interface SharedEpisode {
  readonly key: string;
  readonly audioUrl: string | null;
  readonly feedUrl: string | null;
  readonly showTitle: string;
}

const FEED_ITEM_KEY = /^(?:podcast|rss):[^#\s]+#\S/;

interface SellingShow {
  readonly name: string;
  readonly title: RegExp;
  readonly feed: RegExp;
}

/** Shows that sell their own transcripts. */
const NO_PROMOTE: readonly SellingShow[] = [];

const isNoPromote = (showTitle: string, feedUrl: string): boolean =>
  NO_PROMOTE.some(({ title, feed }) => title.test(showTitle) || feed.test(feedUrl.trim()));

/** Whether an episode's transcript may be asked for and offered to other users. */
export function shareable({ key, audioUrl, feedUrl, showTitle }: SharedEpisode): boolean {
  if (!FEED_ITEM_KEY.test(key)) return false;
  if (!audioUrl || isPrivateFeed(audioUrl) || !feedUrl || isPrivateFeed(feedUrl)) return false;
  if (isNoPromote(showTitle, feedUrl)) return false;
  return !key.startsWith('rss:') || !isPrivateFeed(key.slice('rss:'.length, key.indexOf('#')));
}

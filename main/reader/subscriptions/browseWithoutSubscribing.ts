/*
 * Shows what a feed holds before anyone subscribes to it, and stores a show once one of its
 * episodes is to be played. `browse` finds the feed behind a typed address and remembers it,
 * `browseMore` fetches further videos of a channel, and `adoptEpisode` takes the remembered feed,
 * or locates it again, to save the show and answer the stored item. Failures in `browse` and
 * `adoptEpisode` are logged and come back as a status or null.
 */
import { shownDescription, shownName } from '../../../src/reader/longestShownTexts';
import type {
  BrowseItem,
  BrowsePage,
  BrowseReply,
  Feed,
  FeedItem,
  StoredItem,
} from '../../../src/reader/records';
import { typedUrl } from '../../../src/reader/typedAddress';
import { channelIdOf, isYoutubeUrl } from '../../../src/youtube/address';
import { siteOf } from '../../network';
import { YoutubeUnavailable } from '../youtubeChannels/channelFeeds';
import { videoItem } from '../youtubeChannels/channelVideos';
import type { FeedHit } from './findFeed';
import type { ServiceParts } from './serviceParts';
import type { ShowKeys } from './subscribedAlready';

/**
 * So many feeds stay in memory, so that playing an episode just after browsing needs no second
 * fetch.
 */
const BROWSED_HITS = 8;

/**
 * Missing values become null, and `membersOnly` is true only where the feed says so: unknown
 * counts as false.
 */
const browseItem = (item: FeedItem): BrowseItem => ({
  title: shownName(item.title),
  summary: shownDescription(item.summary.trim()),
  durationSec: item.durationSec ?? null,
  audioUrl: item.audioUrl ?? null,
  imageUrl: item.imageUrl ?? null,
  link: item.link ?? null,
  publishedAt: item.publishedAt ?? null,
  membersOnly: item.membersOnly === true,
});

/** Looks into shows, and plays their episodes, without subscribing. */
export function createBrowsing(
  parts: Pick<
    ServiceParts,
    'directory' | 'locator' | 'urgentJobs' | 'youtube' | 'store' | 'kept' | 'now'
  > &
    ShowKeys,
) {
  const { directory, locator, urgentJobs, youtube, keyOf, subscribedKeyOf, store, kept, now } =
    parts;
  /** The newest is at the end. */
  const hits = new Map<string, FeedHit>();

  // A map keeps the order of insertion, and setting a known key would leave it in its old place.
  // Deleting it first moves it to the end.
  function remember(hit: FeedHit) {
    hits.delete(hit.url);
    hits.set(hit.url, hit);
    // The first key is the one browsed longest ago; a ninth feed pushes it out.
    const [oldest] = hits.keys();
    if (hits.size > BROWSED_HITS && oldest) hits.delete(oldest);
  }

  async function videoPage(channelId: string, more: boolean): Promise<BrowsePage> {
    const page = await youtube.videos(channelId, more);
    const items = page.videos.map((video) => browseItem(videoItem(video, now())));
    return { items, more: page.more };
  }

  /** A channel's feed only has the latest few. */
  async function firstPage(url: string, feed: Feed): Promise<BrowsePage> {
    // The answer for anything but a channel, and the fallback for a channel. `more` is false
    // because a feed has no further pages.
    const latest = { items: feed.items.map(browseItem), more: false };
    const channelId = feed.kind === 'youtube' ? channelIdOf(url) : null;
    if (!channelId) return latest;
    try {
      const page = await videoPage(channelId, false);
      // An empty page is no better than a failed one, so the feed's own items are shown then, too.
      return page.items.length > 0 ? page : latest;
    } catch (error) {
      console.warn('[Tessaline] 频道的全部视频拿不到，先给最近的：', channelId, String(error));
      return latest;
    }
  }

  return {
    async browse(typed: string): Promise<BrowseReply> {
      const url = typedUrl(typed);
      if (!url) return { status: 'broken', url: typed };
      try {
        const feedUrl = await directory.resolveApple(url);
        // When `resolveApple` gives null, nothing is fetched and the reply is the same as for a
        // page without a feed.
        const hit = feedUrl ? await locator.locate(feedUrl, urgentJobs) : null;
        if (!hit) return { status: isYoutubeUrl(url) ? 'youtube' : 'nofeed', url };
        // Each successful look replaces the one before in `kept`, which is shared with the other
        // parts.
        kept.previewed = hit;
        remember(hit);
        const { kind, title, author, imageUrl, description } = hit.feed;
        return {
          status: 'found',
          url: hit.url,
          kind,
          title: shownName(title),
          author: author ? shownName(author) : null,
          imageUrl: imageUrl ?? null,
          description: shownDescription(description),
          ...(await firstPage(hit.url, hit.feed)),
          subscribedKey: await subscribedKeyOf(hit),
        };
      } catch (error) {
        console.warn('[Tessaline] 打不开订阅地址：', siteOf(url), String(error));
        // Either sign is enough: the error itself, or a YouTube address that failed for another
        // reason.
        const isUnavailable = error instanceof YoutubeUnavailable || isYoutubeUrl(url);
        return { status: isUnavailable ? 'youtube' : 'broken', url };
      }
    },

    async browseMore(feedUrl: string): Promise<BrowsePage> {
      // Only an address that names a channel has more to give; any other gets an empty last page.
      const channelId = channelIdOf(feedUrl);
      return channelId ? videoPage(channelId, true) : { items: [], more: false };
    },

    /** Keeps an episode of a show that is not subscribed to, so that it can be played. */
    async adoptEpisode(feedUrl: string, audioUrl: string): Promise<StoredItem | null> {
      try {
        // Found in memory only under the `url` that `browse` answered. A feed that was pushed out,
        // or was browsed before a restart, is located again.
        const hit = hits.get(feedUrl) ?? (await locator.locate(feedUrl, urgentJobs));
        // The address must match one in the feed exactly, so nothing is stored for audio that the
        // show doesn't list.
        if (!hit?.feed.items.some((item) => item.audioUrl === audioUrl)) return null;
        const { url, feed, meta } = hit;
        const key = await keyOf(hit);
        // An episode that is already stored is answered without writing anything.
        if (!store.itemKeyByAudio(key, audioUrl)) {
          // Hearing an episode changes nothing about where a subscription is fetched from.
          const present = store.source(key);
          // A known source keeps its own address, and gets none of the `meta` that came with this
          // fetch.
          await store.saveBrowsed(key, present?.url ?? url, feed, present ? {} : meta);
        }
        // Asked again, because the item may have got its key just now by the save.
        const itemKey = store.itemKeyByAudio(key, audioUrl);
        return itemKey === null ? null : store.item(itemKey);
      } catch (error) {
        console.warn('[Tessaline] 这一集没存进库：', siteOf(feedUrl), String(error));
        return null;
      }
    },
  };
}

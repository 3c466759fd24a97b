/*
 * Finds the YouTube channel behind an address and builds its feed, from the official feed document
 * first and from the site's own interface when that fails. locateYoutube settles on a channel id,
 * hands it to youtubeFeed, and adds a picture from the channel page if the feed has none. Both
 * routes mark the videos for members. Failure of the official feed only leads to the second route,
 * while failure of the interface reaches the caller as YoutubeUnavailable.
 */
import { messageOf } from '../../../src/outsideData/messageOf';
import type { Feed, FeedMeta, StoredItem } from '../../../src/reader/records';
import { itemKeyOf } from '../../../src/reader/sameEpisode';
import type { WebBody } from '../../../src/textEncoding';
import {
  avatarInPage,
  channelFeedUrl,
  channelIdInPage,
  pageUrlOf,
  parseYoutubeUrl,
} from '../../../src/youtube/address';
import { type FetchReply, metaOf, textOf, type Web } from '../../network';
import { channelToFeed } from './channelVideos';
import { markMembersOnly } from './membersOnly';
import type { YoutubeClient } from './youtubeClient';

/** The site itself can't be reached, which is something else than an address without a feed. */
export class YoutubeUnavailable extends Error {
  override readonly name = 'YoutubeUnavailable';
}

export interface ChannelFeed {
  readonly url: string;
  readonly feed: Feed;
  readonly meta: FeedMeta;
}

export interface ChannelFeeds {
  /** The feed of the channel behind an address of the site; null when there is none. */
  locateYoutube(address: string): Promise<ChannelFeed | null>;
  /** `sourceKey` names the subscription whose stored dates and descriptions hold. */
  youtubeFeed(
    channelId: string,
    headers?: Readonly<Record<string, string>>,
    sourceKey?: string,
  ): Promise<ChannelFeed | 'unchanged'>;
  channelAvatar(channelId: string): Promise<string | null>;
}

/** Without it visitors from Europe are sent to a page that asks for their consent. */
const CONSENT = { cookie: 'SOCS=CAI' };

export function createChannelFeeds(deps: {
  readonly web: Pick<Web, 'get'>;
  readonly client: YoutubeClient;
  readonly parseFeed: (document: WebBody, url: string) => Promise<Feed>;
  readonly storedItem: (itemKey: string) => Pick<StoredItem, 'publishedAt' | 'summary'> | null;
  readonly now: () => number;
}): ChannelFeeds {
  const { web, client, parseFeed, storedItem, now } = deps;

  // A failed request and a status of 400 or more both give null. locateYoutube relies on that to
  // tell a site it couldn't read from a page that names no channel.
  async function loadPage(address: string): Promise<string | null> {
    const reply = await web.get(address, CONSENT).catch(() => null);
    return reply && reply.status < 400 ? textOf(reply) : null;
  }

  const channelAvatar = async (channelId: string) => {
    const page = await loadPage(pageUrlOf({ channelId }));
    return page === null ? null : avatarInPage(page);
  };

  /** The official feed is often away for days. */
  async function officialFeed(reply: FetchReply | null): Promise<Feed | null> {
    if (!reply || reply.status >= 400) return null;
    const { bytes, contentType, url } = reply;
    // A document that can't be parsed, or that parses as another kind of feed, counts as no
    // official feed, so youtubeFeed goes on to the interface.
    const feed = await parseFeed({ bytes, contentType }, url).catch(() => null);
    return feed?.kind === 'youtube' ? feed : null;
  }

  /**
   * Ages such as "3 days ago" would move the dates with each refresh, and the site's interface leaves
   * out what a video is about.
   */
  const withStoredFacts = (feed: Feed, sourceKey: string): Feed => ({
    ...feed,
    items: feed.items.map((item) => {
      // An item that isn't stored yet stands in for its own record and keeps the date worked out
      // from its age. A stored record without a date takes the fresh one, too, but its summary is
      // used as it is.
      const { publishedAt, summary } = storedItem(itemKeyOf(sourceKey, item)) ?? item;
      return { ...item, publishedAt: publishedAt ?? item.publishedAt, summary };
    }),
  });

  const youtubeFeed: ChannelFeeds['youtubeFeed'] = async (channelId, headers, sourceKey) => {
    const url = channelFeedUrl(channelId);
    const reply = await web.get(url, headers).catch(() => null);
    // This has to come before officialFeed: 304 is below 400, and such a reply has no body to
    // parse.
    if (reply?.status === 304) return 'unchanged';
    const official = await officialFeed(reply);
    if (official && reply) {
      const feed = markMembersOnly(official, await client.membersOnly(channelId));
      return { url, feed, meta: metaOf(reply) };
    }
    console.warn('[Tessaline] 频道的官方订阅源拿不到，改从网站接口取：', reply?.status ?? '连不上');
    const info = await client.channel(channelId).catch((error: unknown) => {
      throw new YoutubeUnavailable(messageOf(error));
    });
    const feed = markMembersOnly(channelToFeed(info, now()), await client.membersOnly(channelId));
    // The meta stays empty because this feed wasn't read from the reply.
    return { url, feed: sourceKey ? withStoredFacts(feed, sourceKey) : feed, meta: {} };
  };

  return {
    youtubeFeed,
    channelAvatar,
    async locateYoutube(address) {
      const target = parseYoutubeUrl(address);
      if (!target) return null;
      const isChannel = 'channelId' in target;
      // An address that already holds the channel id needs no page to find it.
      const page = isChannel ? null : await loadPage(pageUrlOf(target));
      const channelId = isChannel
        ? target.channelId
        : ((page && channelIdInPage(page)) ?? (await client.channelId(target).catch(() => null)));
      if (!channelId) {
        // Null would tell the caller that the address has no channel, which can't be known when
        // the page didn't load.
        if (page === null) throw new YoutubeUnavailable('频道页打不开');
        return null;
      }
      const found = await youtubeFeed(channelId);
      if (found === 'unchanged') return null;
      if (found.feed.imageUrl) return found;
      // A page loaded above is used again; an address with a channel id has none yet, so
      // channelAvatar loads it now.
      const imageUrl = (page && avatarInPage(page)) ?? (await channelAvatar(channelId));
      return imageUrl ? { ...found, feed: { ...found.feed, imageUrl } } : found;
    },
  };
}

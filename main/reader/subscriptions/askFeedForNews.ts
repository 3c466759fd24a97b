import { DAY_MS } from '../../../src/core/days';
import { messageOf } from '../../../src/outsideData/messageOf';
import type { Feed, FeedMeta, SourceRecord } from '../../../src/reader/records';
import { feedUrlKey } from '../../../src/reader/sameSubscription';
import { channelIdOf } from '../../../src/youtube/address';
import { metaOf, siteOf } from '../../network';
import type { FeedHit } from './findFeed';
import type { ServiceParts } from './serviceParts';

/**
 * A feed that moved for good is asked for at its new place, because the old one ends some day. A
 * move from an encrypted address to an open one is not taken over.
 */
const placeOf = (url: string, keptUrl: string) =>
  url.startsWith('https:') && keptUrl.startsWith('http:') ? url : keptUrl;

type Save = (url: string, feed: Feed, meta: FeedMeta) => Promise<void>;

/**
 * Asks one source for what is new. What it brings is stored only if it is still wanted then. `isWhole`
 * asks for everything, also where the show is now.
 */
export type AskFeedForNews = (
  key: string,
  isWanted: () => boolean,
  isWhole?: boolean,
) => Promise<void>;

export function createAskFeedForNews(
  parts: Pick<ServiceParts, 'store' | 'web' | 'locator' | 'jobs' | 'channels' | 'now'>,
): AskFeedForNews {
  const { store, web, locator, jobs, channels, now } = parts;

  const isFirstToday = ({ fetchedAt }: SourceRecord) =>
    Math.floor(now() / DAY_MS) !== Math.floor((fetchedAt ?? 0) / DAY_MS);

  /** What an unchanged feed is recognised by. */
  function conditionsOf({ etag, lastModified }: SourceRecord): Record<string, string> {
    return {
      ...(etag && { 'if-none-match': etag }),
      ...(lastModified && { 'if-modified-since': lastModified }),
    };
  }

  async function refreshChannel(
    source: SourceRecord,
    channelId: string,
    save: Save,
    isWhole: boolean,
  ) {
    const { key, url, imageUrl } = source;
    const conditions = imageUrl && !isWhole ? conditionsOf(source) : {};
    const found = await channels.youtubeFeed(channelId, conditions, key);
    if (found === 'unchanged') return store.markFetched(key, null);
    const { feed, meta } = found;
    const picture = feed.imageUrl ?? imageUrl ?? (await channels.channelAvatar(channelId));
    await save(url, picture ? { ...feed, imageUrl: picture } : feed, meta);
  }

  /** The feed where the show says it is now, if it really is there. */
  async function movedFeed({ url }: SourceRecord, { newFeedUrl }: Feed): Promise<FeedHit | null> {
    if (!newFeedUrl || feedUrlKey(newFeedUrl) === feedUrlKey(url)) return null;
    return locator.read(newFeedUrl, jobs).catch(() => null);
  }

  async function refreshFeed(source: SourceRecord, save: Save, isWhole: boolean) {
    const { key, url } = source;
    const reply = await web.getFeed(url, isWhole ? {} : conditionsOf(source));
    if (reply.status === 304) return store.markFetched(key, null);
    if (reply.status >= 400) throw new Error(String(reply.status));
    const feed = await locator.parse(reply, jobs);
    if (!feed) throw new Error('不是订阅源');
    // Dead addresses are named for years: once a day is enough to look.
    const moved = isWhole ? await movedFeed(source, feed) : null;
    if (moved) return save(moved.url, moved.feed, moved.meta);
    await save(placeOf(url, reply.keptUrl), feed, metaOf(reply));
  }

  return async (key, isWanted, isAsked = false) => {
    const source = store.source(key);
    if (!source) return;
    const save: Save = async (...found) => {
      if (isWanted()) await store.saveFeed(key, ...found);
    };
    const channelId = channelIdOf(source.url);
    // Some servers say "unchanged" for ever, so the first look of each day does without.
    const isWhole = isAsked || isFirstToday(source);
    try {
      await (channelId
        ? refreshChannel(source, channelId, save, isWhole)
        : refreshFeed(source, save, isWhole));
    } catch (error) {
      console.warn('[Tessaline] 刷新失败：', siteOf(source.url), messageOf(error));
      store.markFetched(key, messageOf(error));
    }
  };
}

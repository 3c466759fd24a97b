import { feedUrlKey } from '../../../src/reader/keys';
import type { Feed, SourceRecord } from '../../../src/reader/records';
import { metaOf, siteOf } from '../network';
import { channelIdOf, type FeedHit } from './locator';
import type { ServiceParts } from './serviceParts';

export const REFRESH_EVERY_MS = 1_800_000;
const FIRST_REFRESH_MS = 5000;
const DAY_MS = 86_400_000;

export interface Refreshing {
  /** One source, or all; `isStale` leaves out those that were fetched lately. */
  refresh(sourceKey?: string, isStale?: boolean): Promise<void>;
  /** Refreshes from time to time, each time followed by `after`. Returns its undo. */
  startTimer(after: () => void): () => void;
}

const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

/**
 * A feed that moved for good is asked for at its new place, because the old one ends some day. A
 * move from an encrypted address to an open one is not taken over.
 */
const placeOf = (url: string, keptUrl: string) =>
  url.startsWith('https:') && keptUrl.startsWith('http:') ? url : keptUrl;

export function createRefreshing(
  parts: Pick<
    ServiceParts,
    'store' | 'web' | 'locator' | 'jobs' | 'channels' | 'icons' | 'queue' | 'now' | 'changed'
  >,
): Refreshing {
  const { store, web, locator, jobs, channels, icons, queue, now, changed } = parts;

  const isFirstToday = ({ fetchedAt }: SourceRecord) =>
    Math.floor(now() / DAY_MS) !== Math.floor((fetchedAt ?? 0) / DAY_MS);

  /**
   * What an unchanged feed is recognised by. Some servers say "unchanged" for ever, so the first
   * look of each day does without.
   */
  function conditionsOf(source: SourceRecord): Record<string, string> {
    const { etag, lastModified } = source;
    if (isFirstToday(source)) return {};
    return {
      ...(etag && { 'if-none-match': etag }),
      ...(lastModified && { 'if-modified-since': lastModified }),
    };
  }

  async function refreshChannel(source: SourceRecord, channelId: string) {
    const { key, url, imageUrl } = source;
    const found = await channels.youtubeFeed(channelId, imageUrl ? conditionsOf(source) : {}, key);
    if (found === 'unchanged') return store.markFetched(key, null);
    const { feed, meta } = found;
    const picture = feed.imageUrl ?? imageUrl ?? (await channels.channelAvatar(channelId));
    await store.saveFeed(key, url, picture ? { ...feed, imageUrl: picture } : feed, meta);
  }

  /** The feed where the show says it is now, if it really is there. */
  async function movedFeed({ url }: SourceRecord, { newFeedUrl }: Feed): Promise<FeedHit | null> {
    if (!newFeedUrl || feedUrlKey(newFeedUrl) === feedUrlKey(url)) return null;
    return locator.read(newFeedUrl, jobs).catch(() => null);
  }

  async function refreshFeed(source: SourceRecord) {
    const { key, url } = source;
    const reply = await web.getFeed(url, conditionsOf(source));
    if (reply.status === 304) return store.markFetched(key, null);
    if (reply.status >= 400) throw new Error(String(reply.status));
    const feed = await locator.parse(reply, jobs);
    if (!feed) throw new Error('不是订阅源');
    // Dead addresses are named for years: once a day is enough to look.
    const moved = isFirstToday(source) ? await movedFeed(source, feed) : null;
    if (moved) return store.saveFeed(key, moved.url, moved.feed, moved.meta);
    await store.saveFeed(key, placeOf(url, reply.keptUrl), feed, metaOf(reply));
  }

  async function refreshOne(key: string) {
    const source = store.source(key);
    if (!source) return;
    const channelId = channelIdOf(source.url);
    try {
      await (channelId ? refreshChannel(source, channelId) : refreshFeed(source));
    } catch (error) {
      console.warn('[Tessaline] 刷新失败：', siteOf(source.url), messageOf(error));
      store.markFetched(key, messageOf(error));
    }
  }

  /** One for each source that waits or is being refreshed: whoever asks for it shares it. */
  const tasks = new Map<string, () => Promise<void>>();
  function taskFor(key: string): () => Promise<void> {
    const known = tasks.get(key);
    if (known) return known;
    const refreshWithIcon = async () => {
      await refreshOne(key);
      await icons.fillIcon(key);
    };
    let result: Promise<void> | undefined;
    const task = () => {
      result ??= refreshWithIcon().finally(() => tasks.delete(key));
      return result;
    };
    tasks.set(key, task);
    return task;
  }

  async function refreshAll(isStale: boolean) {
    const sources = store.sources();
    const due = sources.filter(
      ({ fetchedAt }) => !isStale || fetchedAt === null || now() - fetchedAt >= REFRESH_EVERY_MS,
    );
    // Sites that were down last time may take long to say so again: the others go first, and what
    // they brought is shown meanwhile.
    const failing = due.filter(({ lastError }) => lastError !== null);
    const healthy = due.filter(({ lastError }) => lastError === null);
    await Promise.all(healthy.map(({ key }) => queue(taskFor(key))));
    const withoutIcon = sources.filter(
      (source) => !due.includes(source) && icons.wantsIcon(source),
    );
    if (failing.length + withoutIcon.length === 0) return;
    changed();
    await Promise.all([
      ...failing.map(({ key }) => queue(taskFor(key))),
      ...withoutIcon.map(({ key }) => queue(() => icons.fillIcon(key))),
    ]);
  }

  const refresh: Refreshing['refresh'] = async (key, isStale = false) => {
    // A single one is waited for, and doesn't stand in line behind the others.
    await (key === undefined ? refreshAll(isStale) : taskFor(key)());
    changed();
  };

  return {
    refresh,
    startTimer(after) {
      const tick = () => {
        refresh(undefined, true).then(after, (error: unknown) => {
          console.warn('[Tessaline] 定时刷新出错：', messageOf(error));
        });
      };
      const first = setTimeout(tick, FIRST_REFRESH_MS);
      const timer = setInterval(tick, REFRESH_EVERY_MS);
      return () => {
        clearTimeout(first);
        clearInterval(timer);
      };
    },
  };
}

// The few things we ask of the video site's own interface, by a library that knows it.

import type { Innertube, YT, YTNodes } from 'youtubei.js';
import { messageOf } from '../../../src/outsideData/messageOf';
import { loadOnce } from '../../../src/state/loadOnce';
import { CHANNEL_ID, pageUrlOf, type YoutubeTarget } from '../../../src/youtube/address';
import { SITE_ANSWER_MS, type WebFetch } from '../../network';
import type { ChannelInfo, ChannelVideo } from './channelVideos';

export interface VideoPage {
  readonly videos: readonly ChannelVideo[];
  /** A further page can be had. */
  readonly more: boolean;
}

export interface YoutubeClient {
  channelId(target: YoutubeTarget): Promise<string | null>;
  /** With the newest videos. */
  channel(channelId: string): Promise<ChannelInfo>;
  /** The first page, or the one after the page read last. */
  videos(channelId: string, more?: boolean): Promise<VideoPage>;
  /** The videos for paying members; null when that can't be known. */
  membersOnly(channelId: string): Promise<ReadonlySet<string> | null>;
}

type Listing = Pick<YT.Channel, 'videos' | 'has_continuation'> & {
  getContinuation(): Promise<Listing>;
};
type Entry = Listing['videos'][number];

const MEMBERS_BADGE = /members[ -]only/i;
const AVATAR_PX = 176;
const REMEMBERED_CHANNELS = 8;

/** The library asks with a request object and the browser's own options, and sets itself no limit. */
function toLibraryFetch(fetch: WebFetch): typeof globalThis.fetch {
  return async (input, init) => {
    const request = input instanceof Request ? input : undefined;
    const headers = new Headers(init?.headers ?? request?.headers);
    const body = init?.body ?? (await request?.clone().text()) ?? '';
    return fetch(request?.url ?? String(input), {
      method: init?.method ?? request?.method ?? 'GET',
      headers: Object.fromEntries(headers),
      ...(typeof body === 'string' && body !== '' && { body }),
      signal: AbortSignal.timeout(SITE_ANSWER_MS),
    });
  };
}

const isOlderForm = (entry: Entry): entry is YTNodes.Video => entry.type === 'Video';

/** Listings hold videos in an older and a newer form, and things that are no videos. */
function videoOf(entry: Entry): ChannelVideo | null {
  if ('content_id' in entry) {
    const { content_id: id, content_type: type, metadata, duration } = entry;
    if (!id || (type && type !== 'VIDEO')) return null;
    const rows = metadata?.metadata?.metadata_rows ?? [];
    const parts = rows.flatMap((row) => row.metadata_parts ?? []);
    const published = parts
      .map(({ text }) => String(text ?? ''))
      .find((text) => /\bago\b/.test(text));
    const isForMembers = rows.some((row) =>
      row.badges.some(({ text }) => MEMBERS_BADGE.test(text)),
    );
    return toVideo(id, metadata?.title, published, duration.seconds, isForMembers);
  }
  if (isOlderForm(entry)) {
    const { video_id: id, title, published, duration, badges } = entry;
    const isForMembers = badges.some(
      ({ style, label }) =>
        style === 'BADGE_STYLE_TYPE_MEMBERS_ONLY' || MEMBERS_BADGE.test(label ?? ''),
    );
    return toVideo(id, title, published, duration.seconds, isForMembers);
  }
  return null;
}

const toVideo = (
  id: string,
  title: unknown,
  published: unknown,
  durationSec: number,
  isForMembers: boolean,
): ChannelVideo => ({
  id,
  title: String(title ?? '').trim(),
  ...(published !== undefined && { published: String(published).trim() }),
  ...(durationSec > 0 && { durationSec }),
  ...(isForMembers && { membersOnly: true }),
});

const videosOf = (listing: Listing) => listing.videos.flatMap((entry) => videoOf(entry) ?? []);

/** The smallest picture that is still sharp. */
const avatarOf = (pictures: YT.Channel['metadata']['avatar'] = []) =>
  (
    pictures.toSorted((a, b) => a.width - b.width).find(({ width }) => width >= AVATAR_PX) ??
    pictures[0]
  )?.url;

export function createYoutubeClient(fetch: WebFetch): YoutubeClient {
  const openSession = () =>
    loadOnce(async () => {
      const { Innertube, Log } = await import('youtubei.js');
      // It asks users to report whatever it does not know yet.
      Log.setLevel(Log.Level.NONE);
      return Innertube.create({
        fetch: toLibraryFetch(fetch),
        // Ages of videos are read in English.
        lang: 'en',
        location: 'JP',
        retrieve_player: false,
        enable_session_cache: false,
      });
    });
  let session = openSession();
  const dropSession = () => {
    session = openSession();
  };

  /** A session can grow old: any failure gets a second try with a new one. */
  async function withRetry<T>(run: (site: Innertube) => Promise<T>): Promise<T> {
    try {
      return await run(await session());
    } catch (error) {
      // Without an answer a new session would only wait once more.
      if (error instanceof DOMException && error.name === 'TimeoutError') throw error;
      dropSession();
      return run(await session());
    }
  }

  /** The page read last of each channel; the latest channels are at the end. */
  const lastPages = new Map<string, Listing>();
  function remember(channelId: string, listing: Listing): VideoPage {
    lastPages.delete(channelId);
    lastPages.set(channelId, listing);
    const [oldest] = lastPages.keys();
    if (lastPages.size > REMEMBERED_CHANNELS && oldest) lastPages.delete(oldest);
    return { videos: videosOf(listing), more: listing.has_continuation };
  }

  return {
    async channelId(target) {
      if ('channelId' in target) return target.channelId;
      const id = await withRetry(async (site) =>
        'videoId' in target
          ? (await site.getBasicInfo(target.videoId)).basic_info.channel_id
          : (await site.resolveURL(pageUrlOf(target))).payload.browseId,
      );
      return typeof id === 'string' && CHANNEL_ID.test(id) ? id : null;
    },

    channel: (channelId) =>
      withRetry(async (site) => {
        const channel = await site.getChannel(channelId);
        const { title = '', description = '', avatar } = channel.metadata;
        const videos = channel.has_videos ? videosOf(await channel.getVideos()) : [];
        return { channelId, title, description, avatarUrl: avatarOf(avatar), videos };
      }),

    async videos(channelId, more = false) {
      if (!more) {
        return withRetry(async (site) => {
          const channel = await site.getChannel(channelId);
          if (!channel.has_videos) return { videos: [], more: false };
          return remember(channelId, await channel.getVideos());
        });
      }
      const last = lastPages.get(channelId);
      if (!last?.has_continuation) return { videos: [], more: false };
      return remember(channelId, await last.getContinuation());
    },

    async membersOnly(channelId) {
      if (!CHANNEL_ID.test(channelId)) return null;
      try {
        const playlist = await (await session()).getPlaylist(`UUMO${channelId.slice(2)}`);
        const ids = playlist.items.flatMap((item) =>
          'content_id' in item ? (item.content_id ?? []) : 'id' in item ? item.id : [],
        );
        return new Set(ids);
      } catch (error) {
        const message = messageOf(error);
        if (/does not exist/i.test(message)) return new Set();
        console.warn('[Tessaline] 会员视频名单拿不到：', message);
        dropSession();
        return null;
      }
    },
  };
}

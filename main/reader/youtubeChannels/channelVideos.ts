// Makes a feed of what the video site's own interface tells about a channel.

import { DAY_MS } from '../../../src/core/days';
import type { Feed, FeedItem } from '../../../src/reader/records';
import { UNTITLED } from '../../../src/reader/untitled';
import { pageUrlOf, thumbnailUrl, VIDEO_ID, watchUrl } from '../../../src/youtube/address';

export interface ChannelVideo {
  readonly id: string;
  readonly title: string;
  /** The site's words, such as "3 days ago". */
  readonly published?: string;
  /**
   * Left out when the length isn't known; videoItem drops a zero as well.
   */
  readonly durationSec?: number;
  readonly membersOnly?: true;
}

export interface ChannelInfo {
  readonly channelId: string;
  readonly title: string;
  readonly description: string;
  readonly avatarUrl: string | undefined;
  /**
   * The order matters, as channelToFeed keeps the first ones with a valid id.
   */
  readonly videos: readonly ChannelVideo[];
}

const SECOND_MS = 1000;
const MINUTE_MS = 60 * SECOND_MS;
const HOUR_MS = 60 * MINUTE_MS;

/**
 * Each pattern must match the whole unit, so "m" and "min" are minutes while "mo" is months.
 * Months and years are taken as 30 and 365 days, which makes older dates approximate.
 */
const UNITS: readonly (readonly [words: RegExp, ms: number])[] = [
  [/^s(?:ecs?|econds?)?$/, SECOND_MS],
  [/^m(?:ins?|inutes?)?$/, MINUTE_MS],
  [/^h(?:rs?|ours?)?$/, HOUR_MS],
  [/^d(?:ays?)?$/, DAY_MS],
  [/^w(?:ks?|eeks?)?$/, 7 * DAY_MS],
  [/^mo(?:s|nths?)?$/, 30 * DAY_MS],
  [/^y(?:rs?|ears?)?$/, 365 * DAY_MS],
];

/** Reads "Streamed 2 weeks ago" or "1d ago". */
export function relativeTime(text: string | undefined, now: number): number | undefined {
  // Text that is missing or doesn't fit leaves the unit empty. No pattern accepts that, so the
  // result is undefined and not a wrong date.
  const [, count, unit = ''] = text?.match(/(\d+) ?([a-z]+) ago/i) ?? [];
  const ms = UNITS.find(([words]) => words.test(unit.toLowerCase()))?.[1];
  // "2 weeks ago" gives now minus 2 × 7 days.
  return ms === undefined ? undefined : now - Number(count) * ms;
}

/** As many as the official feed holds. */
const FEED_LENGTH = 15;

/**
 * The guid has the form that markMembersOnly reads the video id from. A date that can't be read is
 * left out, not set to undefined.
 */
export const videoItem = (video: ChannelVideo, now: number): FeedItem => {
  const publishedAt = relativeTime(video.published, now);
  return {
    guid: `yt:video:${video.id}`,
    title: video.title || UNTITLED,
    summary: '',
    link: watchUrl(video.id),
    ...(publishedAt !== undefined && { publishedAt }),
    ...(video.durationSec && { durationSec: video.durationSec }),
    imageUrl: thumbnailUrl(video.id),
    transcripts: [],
    ...(video.membersOnly && { membersOnly: true }),
  };
};

/**
 * Filtering comes before the cut, so an entry with an unusable id doesn't take up a place. A
 * channel without a title gets the placeholder as its title, but no author.
 */
export function channelToFeed(info: ChannelInfo, now: number, limit = FEED_LENGTH): Feed {
  const { channelId, title, description, avatarUrl, videos } = info;
  return {
    kind: 'youtube',
    title: title || UNTITLED,
    ...(title && { author: title }),
    description,
    ...(avatarUrl?.startsWith('https://') && { imageUrl: avatarUrl }),
    siteUrl: pageUrlOf({ channelId }),
    items: videos
      .filter(({ id }) => VIDEO_ID.test(id))
      .slice(0, limit)
      .map((video) => videoItem(video, now)),
  };
}

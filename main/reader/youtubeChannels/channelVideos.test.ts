/*
 * Checks how the site's words for ages become timestamps, how videos for members are marked, and
 * how channel information becomes a feed. The tests share one fixed "now", so that dates can be
 * compared exactly.
 */
import { expect, test } from 'vitest';
import type { Feed } from '../../../src/reader/records';
import { channelToFeed, relativeTime } from './channelVideos';
import { markMembersOnly } from './membersOnly';

/**
 * Months count from zero, so this is the start of 31 January 2026 in UTC.
 */
const NOW = Date.UTC(2026, 0, 31);
const HOUR_MS = 3_600_000;

test.each([
  ['Streamed 2 weeks ago', 336],
  ['1d ago', 24],
  ['5 mo ago', 3600],
  ['30 min ago', 0.5],
  ['1.2K views', undefined],
  ['3 moons ago', undefined],
])('"%s" is %s hours ago', (text, hours) => {
  // A month counts as 30 days, so "5 mo ago" is 5 × 30 × 24 = 3600 hours. "3 moons ago" has the
  // right shape but no known unit, and "1.2K views" lacks the "ago".
  expect(relativeTime(text, NOW)).toBe(hours === undefined ? undefined : NOW - hours * HOUR_MS);
});

const item = (id: string, title = id, membersOnly?: boolean) => ({
  guid: `yt:video:${id}`,
  title,
  summary: '',
  transcripts: [],
  ...(membersOnly !== undefined && { membersOnly }),
});
/**
 * Has no guid, so its video id can only come from the link.
 */
const short = {
  title: 'short',
  summary: '',
  transcripts: [],
  link: 'https://www.youtube.com/shorts/ccccccccccc',
};
const feedOf = (items: Feed['items']): Feed => ({
  kind: 'youtube',
  title: '',
  description: '',
  items,
});

test('marks videos for members by their list, and by title without one', () => {
  const feed = feedOf([item('aaaaaaaaaaa', 'a', true), item('bbbbbbbbbbb', '【メン限】b'), short]);
  const marks = (members: ReadonlySet<string> | null) =>
    markMembersOnly(feed, members).items.map(({ membersOnly }) => membersOnly);
  // The first keeps the mark it came with although the list lacks it, the second is cleared by the
  // list in spite of its title, and the third is found through its link.
  expect(marks(new Set(['ccccccccccc']))).toEqual([true, false, true]);
  // What is stored of the last one holds.
  expect(marks(null)).toEqual([true, true, undefined]);
});

test('a channel read from the site itself becomes the same feed as the official one', () => {
  const info = {
    channelId: `UC${'a'.repeat(22)}`,
    title: 'Example',
    description: 'About',
    avatarUrl: 'https://yt3.googleusercontent.com/x',
    videos: [
      { id: 'aaaaaaaaaaa', title: 'One', published: '1 hour ago', durationSec: 60 },
      { id: 'broken', title: 'Two' },
      { id: 'ccccccccccc', title: '' },
      { id: 'ddddddddddd', title: 'Too many' },
    ],
  };
  // The limit of 2 counts after the unusable id is dropped, so the untitled video still gets in
  // and the last one is cut off.
  expect(channelToFeed(info, NOW, 2)).toEqual({
    kind: 'youtube',
    title: 'Example',
    author: 'Example',
    description: 'About',
    imageUrl: 'https://yt3.googleusercontent.com/x',
    siteUrl: `https://www.youtube.com/channel/${info.channelId}`,
    items: [
      {
        ...item('aaaaaaaaaaa', 'One'),
        link: 'https://www.youtube.com/watch?v=aaaaaaaaaaa',
        publishedAt: NOW - HOUR_MS,
        durationSec: 60,
        imageUrl: 'https://i.ytimg.com/vi/aaaaaaaaaaa/hqdefault.jpg',
      },
      {
        ...item('ccccccccccc', '（无标题）'),
        link: 'https://www.youtube.com/watch?v=ccccccccccc',
        imageUrl: 'https://i.ytimg.com/vi/ccccccccccc/hqdefault.jpg',
      },
    ],
  });
});

import type { Feed, FeedItem } from '../../../src/reader/records';
import { parseYoutubeUrl } from '../../../src/youtube/address';

const MEMBERS_TITLE = /メンバー(?:シップ)?限定|メン限|members?[\s-]*only|会员限定|會員限定/i;

function videoIdOf({ guid, link = '' }: FeedItem): string | undefined {
  const [, id] = guid?.match(/^yt:video:([\w-]{11})$/) ?? [];
  const target = parseYoutubeUrl(link);
  return id ?? (target && 'videoId' in target ? target.videoId : undefined);
}

/**
 * Marks what only paying members may watch. Without their list (null) the titles must do, and an
 * item they don't tell about stays unmarked, so that what is stored of it holds.
 */
export function markMembersOnly(feed: Feed, members: ReadonlySet<string> | null): Feed {
  const mark = (item: FeedItem): FeedItem => {
    if (item.membersOnly) return item;
    if (members) return { ...item, membersOnly: members.has(videoIdOf(item) ?? '') };
    return MEMBERS_TITLE.test(item.title) ? { ...item, membersOnly: true } : item;
  };
  return { ...feed, items: feed.items.map(mark) };
}

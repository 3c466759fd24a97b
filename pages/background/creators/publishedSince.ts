import { parseFeed } from 'feedsmith';
import { VIDEO_ID } from '../../../src/youtube/address';

export interface CreatorVideo {
  readonly channelId: string;
  readonly videoId: string;
  readonly title: string;
  /** Milliseconds since the epoch, like all times here. */
  readonly publishedAt: number;
  readonly receivedAt: number;
}

const VIDEO = 'yt:video:';

/**
 * What a channel has published after `baseline`; nothing when that is not known yet. `latest` is the
 * baseline of the next time. Undefined when the text is no feed of a channel.
 */
export function creatorFeedUpdates(
  text: string,
  channelId: string,
  baseline: number | undefined,
  now: number,
): { readonly latest: number; readonly items: readonly CreatorVideo[] } | undefined {
  const { format, feed } = parseFeed(text);
  if (format !== 'atom' || !feed.yt) return undefined;
  let latest = baseline ?? 0;
  const items: CreatorVideo[] = [];
  for (const { id = '', title, published } of feed.entries ?? []) {
    const videoId = id.startsWith(VIDEO) ? id.slice(VIDEO.length) : '';
    const publishedAt = Date.parse(published ?? '');
    if (!VIDEO_ID.test(videoId) || !(publishedAt <= now)) continue;
    latest = Math.max(latest, publishedAt);
    if (baseline === undefined || publishedAt <= baseline) continue;
    items.push({ channelId, videoId, title: title?.value ?? '', publishedAt, receivedAt: now });
  }
  return { latest, items };
}

/*
 * Builds the common feed record from a parsed JSON Feed. The feed's addresses form one base, which
 * all items share, and a single item with audio makes the whole feed a podcast.
 */
import type { JsonFeed } from 'feedsmith';
import type { Feed, FeedItem } from '../../../src/reader/records';
import { UNTITLED } from '../../../src/reader/untitled';
import type { FeedDate } from './feedDate';
import { addressReader, isAudio, lengthSec, plainText, type ReadAddress } from './feedValues';

function jsonItem(item: JsonFeed.Item<FeedDate>, readAddress: ReadAddress): FeedItem {
  // The length, address and type below all come from this one attachment, so they belong together.
  const audio = item.attachments?.find(({ mime_type, url }) => isAudio(mime_type, url));
  // An empty HTML body gives undefined, so the plain one gets its turn; it also stands in for a
  // missing summary.
  const body = plainText(item.content_html) ?? plainText(item.content_text);
  return {
    guid: item.id,
    title: plainText(item.title) ?? UNTITLED,
    summary: plainText(item.summary) ?? body ?? '',
    body,
    link: readAddress(item.url),
    publishedAt: item.date_published ?? item.date_modified,
    durationSec: lengthSec(audio?.duration_in_seconds),
    audioUrl: readAddress(audio?.url),
    audioType: audio?.mime_type,
    imageUrl: readAddress(item.image),
    transcripts: [],
  };
}

export function fromJson(feed: JsonFeed.Feed<FeedDate>, address?: string): Feed {
  // The home page comes first: "1.html" is then seen from the site, not from the feed's own
  // address.
  const readAddress = addressReader(feed.home_page_url, feed.feed_url, address);
  const items = (feed.items ?? []).map((item) => jsonItem(item, readAddress));
  return {
    kind: items.some(({ audioUrl }) => audioUrl) ? 'podcast' : 'site',
    title: plainText(feed.title) ?? UNTITLED,
    author: plainText(feed.authors?.[0]?.name),
    description: plainText(feed.description) ?? '',
    imageUrl: readAddress(feed.icon),
    siteUrl: readAddress(feed.home_page_url),
    language: feed.language,
    items,
  };
}

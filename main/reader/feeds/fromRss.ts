/*
 * Builds the common feed record from a parsed RSS document. RSS feeds spread the same facts over
 * several extensions, so most fields are a chain of fallbacks from the plain element to iTunes,
 * Media, Dublin Core or Atom. The text itself is needed as well, for thumbnails that the parser
 * misses.
 */
import type { RssFeed } from 'feedsmith';
import type { Feed, FeedItem } from '../../../src/reader/records';
import { UNTITLED } from '../../../src/reader/untitled';
import { dropReversedEpisodes } from './episodeNumbers';
import type { FeedDate } from './feedDate';
import {
  addressReader,
  isAudio,
  lengthSec,
  plainText,
  type ReadAddress,
  webAddress,
} from './feedValues';
import { siteLink } from './fromAtom';
import { itemThumbnails } from './itemThumbnails';

type Rss = RssFeed.Feed<FeedDate>;
type RssItem = RssFeed.Item<FeedDate>;

function rssItem(item: RssItem, readAddress: ReadAddress): FeedItem {
  // Items may carry video or pictures too; the first enclosure that is audio counts, by type or by
  // file ending.
  const audio = item.enclosures?.find(({ type, url }) => isAudio(type, url));
  const body = plainText(item.content?.encoded);
  const { itunes } = item;
  return {
    guid: item.guid?.value,
    title:
      plainText(item.title) ??
      plainText(itunes?.title) ??
      plainText((item.media?.title ?? item.media?.groups?.[0]?.title)?.value) ??
      plainText(item.dc?.titles?.[0]) ??
      UNTITLED,
    summary:
      plainText(item.description) ??
      plainText(itunes?.summary) ??
      plainText(itunes?.subtitle) ??
      body ??
      '',
    body,
    // Many feeds give the page's address as the item's id only.
    link:
      readAddress(item.link) ??
      readAddress(siteLink(item.atom?.links)?.href) ??
      (item.guid?.isPermaLink === false ? undefined : webAddress(item.guid?.value)),
    publishedAt:
      item.pubDate ??
      item.dc?.dates?.[0] ??
      item.dcterms?.issued?.[0] ??
      item.atom?.published ??
      item.atom?.updated,
    durationSec: lengthSec(itunes?.duration),
    audioUrl: readAddress(audio?.url),
    audioType: audio?.type,
    imageUrl: readAddress(itunes?.image),
    episode: itunes?.episode,
    transcripts: (item.podcast?.transcripts ?? []).flatMap(({ url, type, language }) => {
      // A transcript without a usable address or without a type is left out. The language key is
      // set only when there is a language.
      const address = readAddress(url);
      return address && type ? { url: address, type, ...(language && { language }) } : [];
    }),
  };
}

/**
 * `text` must be the very text that `feed` was parsed from, as the thumbnails are matched to the
 * items by position.
 */
export function fromRss(feed: Rss, text: string, address?: string): Feed {
  const { itunes, dc } = feed;
  const readAddress = addressReader(feed.xml?.base, feed.link, address);
  const items = dropReversedEpisodes((feed.items ?? []).map((item) => rssItem(item, readAddress)));
  // Undefined when the counts differ, since pictures might then land on the wrong items. An item's
  // own image goes before its thumbnail.
  const thumbnails = itemThumbnails(text, items.length);
  return {
    kind: items.some(({ audioUrl }) => audioUrl) ? 'podcast' : 'site',
    title: plainText(feed.title) ?? plainText(itunes?.subtitle) ?? UNTITLED,
    author: plainText(itunes?.author) ?? plainText(dc?.creators?.[0]),
    description:
      plainText(feed.description) ??
      plainText(itunes?.summary) ??
      plainText(itunes?.subtitle) ??
      '',
    imageUrl: readAddress(itunes?.image) ?? readAddress(feed.image?.url),
    siteUrl: readAddress(feed.link) ?? readAddress(siteLink(feed.atom?.links)?.href),
    language: feed.language ?? dc?.languages?.[0],
    podcastGuid: feed.podcast?.guid,
    newFeedUrl: readAddress(itunes?.newFeedUrl),
    items: thumbnails
      ? items.map((item, at) => ({ ...item, imageUrl: item.imageUrl ?? thumbnails[at] }))
      : items,
  };
}

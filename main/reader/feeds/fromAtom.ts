/*
 * Builds the common feed record from a parsed Atom document. Relative addresses are resolved
 * against the nearest base: the entry's own, then the feed's, its site link, and where it was
 * loaded from. The items are read first, since one with audio makes the feed a podcast unless a
 * channel id marks it as video.
 */
import type { AtomFeed } from 'feedsmith';
import type { Feed, FeedItem } from '../../../src/reader/records';
import { tidyText } from '../../../src/reader/text';
import { UNTITLED } from '../../../src/reader/untitled';
import type { FeedDate } from './feedDate';
import { addressReader, isAudio, plainText } from './feedValues';

type Atom = AtomFeed.Feed<FeedDate>;
type Entry = AtomFeed.Entry<FeedDate>;

/** A text that says it is plain may name tags: "The <details> element". */
function atomText(text: AtomFeed.Content | undefined): string | undefined {
  // A closing tag or a <br> shows that the text is HTML after all, whatever its type says.
  const isPlain =
    /^text(?:\/plain)?$/i.test(text?.type ?? '') && !/<\/\w|<br/i.test(text?.value ?? '');
  return isPlain ? tidyText(text?.value ?? '') || undefined : plainText(text?.value);
}

/**
 * Falls back to the first link of any kind, so an item with links always gets one.
 */
const pageLink = (links: Atom['links'] = []) =>
  links.find(({ rel }) => !rel || rel === 'alternate') ?? links[0];

/**
 * Stricter than pageLink: a link such as rel="self" leads to the feed, not the site, and is never
 * taken.
 */
export const siteLink = (links: Atom['links'] = []) =>
  links.find(({ rel }) => rel === 'alternate') ?? links.find(({ rel }) => !rel);

function atomItem(entry: Entry, ...bases: readonly (string | undefined)[]): FeedItem {
  const readAddress = addressReader(entry.xml?.base, ...bases);
  const media = entry.media?.groups?.[0];
  const audio = entry.links?.find(
    ({ rel, type, href }) => rel === 'enclosure' && isAudio(type, href),
  );
  const body = atomText(entry.content);
  // Links are filtered by readAddress before one is picked, so an alternate that the web does not
  // serve cannot hide a good one behind it.
  return {
    guid: entry.id,
    title:
      atomText(entry.title) ?? plainText((entry.media?.title ?? media?.title)?.value) ?? UNTITLED,
    summary: atomText(entry.summary) ?? plainText(media?.description?.value) ?? body ?? '',
    body,
    link: readAddress(pageLink(entry.links?.filter(({ href }) => readAddress(href)))?.href),
    publishedAt: entry.published ?? entry.updated,
    audioUrl: readAddress(audio?.href),
    audioType: audio?.type,
    imageUrl: readAddress(media?.thumbnails?.[0]?.url),
    transcripts: [],
  };
}

export function fromAtom(feed: Atom, address?: string): Feed {
  const site = siteLink(feed.links)?.href;
  const bases = [feed.xml?.base, site, address];
  const readAddress = addressReader(...bases);
  const items = (feed.entries ?? []).map((entry) => atomItem(entry, ...bases));
  const isPodcast = items.some(({ audioUrl }) => audioUrl);
  return {
    kind: feed.yt?.channelId ? 'youtube' : isPodcast ? 'podcast' : 'site',
    title: atomText(feed.title) ?? UNTITLED,
    author: plainText(feed.authors?.[0]?.name),
    description: atomText(feed.subtitle) ?? '',
    imageUrl: readAddress(feed.logo) ?? readAddress(feed.icon),
    siteUrl: readAddress(site),
    items,
  };
}

/*
 * Builds the common feed record from a parsed RDF document. Most details beyond title, link and
 * text come from its Dublin Core fields.
 */
import type { RdfFeed } from 'feedsmith';
import type { Feed } from '../../../src/reader/records';
import { UNTITLED } from '../../../src/reader/untitled';
import type { FeedDate } from './feedDate';
import { addressReader, plainText } from './feedValues';

export function fromRdf(feed: RdfFeed.Feed<FeedDate>, address?: string): Feed {
  const readAddress = addressReader(feed.xml?.base, feed.link, address);
  // No audio is read from this format, so the kind is fixed.
  return {
    kind: 'site',
    title: plainText(feed.title) ?? UNTITLED,
    author: plainText(feed.dc?.creators?.[0]),
    description: plainText(feed.description) ?? '',
    imageUrl: readAddress(feed.image?.url),
    siteUrl: readAddress(feed.link),
    language: feed.dc?.languages?.[0],
    items: (feed.items ?? []).map((item) => {
      // Stands in for a missing description; when both are missing, the summary is an empty
      // string.
      const body = plainText(item.content?.encoded);
      return {
        guid: item.rdf?.about ?? item.link,
        title: plainText(item.title) ?? UNTITLED,
        summary: plainText(item.description) ?? body ?? '',
        body,
        link: readAddress(item.link),
        publishedAt: item.dc?.dates?.[0],
        transcripts: [],
      };
    }),
  };
}

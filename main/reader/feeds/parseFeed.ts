/*
 * Turns the text of a feed into one record, whatever its format. The text is parsed as it stands,
 * and a mended copy is tried only if that throws. The format found decides which reader builds the
 * record; title, language and ids are then tidied in the same way for all.
 */
import { parseFeed as parseDocument } from 'feedsmith';
import { truncateTitle } from '../../../src/core/truncate';
import { languageTag } from '../../../src/reader/languagesOfFeeds';
import type { Feed } from '../../../src/reader/records';
import { readFeedDate } from './feedDate';
import { fromAtom } from './fromAtom';
import { fromJson } from './fromJson';
import { fromRdf } from './fromRdf';
import { fromRss } from './fromRss';
import { mendDocument } from './mendDocument';
import { dropSharedIds } from './oneIdForManyItems';

function readDocument(text: string, address?: string): Feed {
  const document = parseDocument(text, { parseDateFn: readFeedDate });
  switch (document.format) {
    case 'rss':
      return fromRss(document.feed, text, address);
    case 'atom':
      return fromAtom(document.feed, address);
    case 'rdf':
      return fromRdf(document.feed, address);
    default:
      return fromJson(document.feed, address);
  }
}

function readMended(text: string, address?: string): Feed {
  try {
    return readDocument(text, address);
  } catch (error) {
    // Mending may cut off a broken last item, so it waits until the untouched text has failed. The
    // mended text also replaces the original for the thumbnails.
    const mended = mendDocument(text);
    if (mended === null) throw error;
    return readDocument(mended, address);
  }
}

/** `address` is where the document came from. Throws when the text is no feed. */
export function parseFeed(text: string, address?: string): Feed {
  const feed = readMended(text, address);
  const { language } = feed;
  return {
    ...feed,
    // Lists repeat it for each item.
    title: truncateTitle(feed.title),
    ...(language && { language: languageTag(language) }),
    items: dropSharedIds(feed.items),
  };
}

/*
 * Finds the name and image of what an episode is from. The episode id leads to an item key, and
 * the key either to an opened book or to an item of the reader. The promises are kept in one map
 * for all callers.
 */
import type { Bridge } from '../../../../src/bridge/channels';
import { openedBookOf, parseBookItemKey } from '../../stores/begunBooks';
import { itemKeyForEpisode } from '../../stores/reader';

/** The show, the site or the book that an episode is from. */
export interface GroupSource {
  readonly name: string;
  readonly image: string | null;
}

type Reader = Pick<Bridge['reader'], 'item'>;

const ARTICLE = 'article:';
const sources = new Map<string, Promise<GroupSource | null>>();

async function find(reader: Reader, episodeId: string): Promise<GroupSource | null> {
  const isArticle = episodeId.startsWith(ARTICLE);
  // An article carries its key in its id: 'article:abc' gives 'abc' without a lookup.
  const key = isArticle ? episodeId.slice(ARTICLE.length) : await itemKeyForEpisode(episodeId);
  if (key === null) return null;
  const chapter = parseBookItemKey(key);
  if (chapter) {
    const entry = await openedBookOf(chapter.bookId);
    return entry && { name: entry.book.title, image: entry.book.cover };
  }
  const item = await reader.item(key);
  return item && { name: item.sourceTitle, image: item.sourceImage };
}

/** Null for what belongs to none. Each episode is looked up once. */
export function savedGroupSource(reader: Reader, episodeId: string): Promise<GroupSource | null> {
  const known = sources.get(episodeId);
  if (known) return known;
  // A failed lookup ends as null and is kept like any other answer, so callers need not handle a
  // rejection.
  const found = find(reader, episodeId).catch(() => null);
  // Stored before it settles, so heads that ask at the same moment share one request.
  sources.set(episodeId, found);
  return found;
}

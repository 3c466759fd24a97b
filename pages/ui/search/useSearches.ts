/*
 * Supplies search results from two sources: what the subscriptions hold, and the shows of the
 * podcast directory. Both hooks are given a typing pause, so that half-typed words need not cost a
 * request each. The first builds its answer up in state, page by page for short words, and the
 * cleanup of its effect cuts off the older query. The second turns a failure into the value
 * 'unreachable', and a new connection then raises `tries` to load once more.
 */
import { useEffect, useState } from 'react';
import type { Bridge } from '../../../src/bridge/channels';
import type { ListedShow, SearchResults } from '../../../src/reader/records';
import {
  DIRECTORY_LENGTH,
  INDEXED_LENGTH,
  MOST_SHORT_WORD_LINES,
  TYPING_PAUSE_MS,
} from '../../../src/reader/searchLimitsAndPauses';
import { useLoaded, useWhenOnline } from '../kit';
import { studiedStorefront } from '../subscriptions';

const NONE: readonly ListedShow[] = [];

type Reader = Pick<Bridge['reader'], 'search' | 'searchTitles' | 'searchBodyPage' | 'searchShows'>;

interface FoundHere {
  /** Null before the first answer. Those of the last words stay until the next ones are there. */
  readonly found: (SearchResults & { readonly query: string }) | null;
  /** Transcripts are still looked through. */
  readonly isSearching: boolean;
}

/** What the subscriptions hold of some words. */
export function useFoundHere(reader: Reader, query: string): FoundHere {
  const [state, setState] = useState<FoundHere>({ found: null, isSearching: false });
  useEffect(() => {
    let isWanted = true;

    async function searchShort() {
      let found = await reader.searchTitles(query);
      // Each round shows what is found so far before it asks for the next page, so matching titles
      // appear first. The last page is shown by `search`, together with the end of searching. A
      // changed query ends the loop once the page under way has come.
      for (let cursor = 0, isDone = false; isWanted && !isDone; ) {
        setState({ found: { ...found, query }, isSearching: true });
        const page = await reader.searchBodyPage(query, cursor);
        found = { ...found, lines: [...found.lines, ...page.lines] };
        cursor = page.cursor;
        isDone = page.done || found.lines.length >= MOST_SHORT_WORD_LINES;
      }
      return found;
    }
    async function search() {
      // Spreading counts code points: a character outside the basic plane counts once here, where
      // `length` would count two.
      const isIndexed = [...query].length >= INDEXED_LENGTH;
      const found = await (isIndexed ? reader.search(query) : searchShort());
      if (isWanted) setState({ found: { ...found, query }, isSearching: false });
    }

    // Older results stay during the pause. The flag has to fall here, because the search that was
    // cut off no longer touches the state.
    setState(({ found }) => ({ found, isSearching: false }));
    const timer = setTimeout(() => {
      search().catch((error) => {
        console.error('[Tessaline] 订阅里没搜成：', error);
        if (isWanted) setState(({ found }) => ({ found, isSearching: false }));
      });
    }, TYPING_PAUSE_MS.subscriptions);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [reader, query]);
  return state;
}

/** Shows of the podcast directory; null until it has answered. */
export function useFoundShows(
  reader: Reader,
  query: string,
): readonly ListedShow[] | 'unreachable' | null {
  const isShort = query.length < DIRECTORY_LENGTH;
  const [tries, setTries] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new connection begins anew
  const shows = useLoaded(
    async () => {
      if (isShort) return undefined;
      return reader.searchShows(query, studiedStorefront(), true, true).catch((error) => {
        console.error('[Tessaline] 目录没搜成：', error);
        return 'unreachable' as const;
      });
    },
    [reader, query, isShort, tries],
    { of: query, waitMs: TYPING_PAUSE_MS.podcastsBelow },
  );
  useWhenOnline(shows === 'unreachable', () => setTries((count) => count + 1));
  return isShort ? NONE : (shows ?? null);
}

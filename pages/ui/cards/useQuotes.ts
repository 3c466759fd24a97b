import { useContext, useEffect, useMemo, useState } from 'react';
import type { Bridge } from '../../../src/bridge/channels';
import type { ReaderItem } from '../../../src/reader/records';
import { annotateSavedLines, type LineAnnotations } from '../../../src/text/annotation';
import { CardFactsContext } from './cardFacts';

export interface Quotes {
  /** By item key. Null for the moment until they are known: cards with them are built differently. */
  readonly quotes: Readonly<Record<string, string>> | null;
  readonly book: LineAnnotations | null;
}

/** For the next list of the same episodes. */
export interface LastQuotes {
  current: (Quotes & { readonly episodes: string }) | null;
}

const MOST_EPISODES = 200;
/** Cards are drawn without quotes when these take longer. */
const PATIENCE_MS = 120;

const NONE = {};

/** One sentence of each prepared episode that has a fitting one, and what is colloquial in it. */
export function useQuotes(
  reader: Pick<Bridge['reader'], 'quotes'>,
  items: readonly ReaderItem[],
  langOf: (sourceKey: string) => string,
): Quotes {
  const last = useContext(CardFactsContext)?.lastQuotes;
  const prepared = useMemo(
    () =>
      items
        .filter(({ kind, prepState }) => kind === 'episode' && prepState === 'done')
        .slice(0, MOST_EPISODES)
        .map(({ key, sourceKey }) => `${langOf(sourceKey)} ${key}`)
        .join('\n'),
    [items, langOf],
  );
  const [known, setKnown] = useState<Quotes>(() =>
    last?.current?.episodes === prepared ? last.current : { quotes: null, book: null },
  );
  const hasItems = items.length > 0;
  useEffect(() => {
    if (!prepared) {
      // Cards that were drawn without quotes stay while the first one is looked for.
      if (hasItems) setKnown({ quotes: NONE, book: null });
      return undefined;
    }
    let isWanted = true;
    const episodes = prepared.split('\n').map((episode) => {
      const gap = episode.indexOf(' ');
      return { lang: episode.slice(0, gap), key: episode.slice(gap + 1) };
    });
    const timer = setTimeout(
      () => setKnown(({ quotes, book }) => ({ quotes: quotes ?? NONE, book })),
      PATIENCE_MS,
    );
    async function load() {
      const quotes = await reader.quotes(episodes.map(({ key }) => key));
      if (!isWanted) return;
      setKnown(({ book }) => ({ quotes, book }));
      const lines = episodes.map(({ key, lang }) => ({ id: key, text: quotes[key], lang }));
      const book = await annotateSavedLines(lines).catch(() => null);
      if (!isWanted) return;
      setKnown({ quotes, book });
      if (last) last.current = { quotes, book, episodes: prepared };
    }
    load().catch((error) => console.warn('[Tessaline] 卡片的句子没取到：', error));
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [reader, prepared, hasItems, last]);
  return prepared ? known : { quotes: NONE, book: null };
}

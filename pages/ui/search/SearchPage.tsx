/*
 * Searches the subscriptions and the podcast directory for one query and shows both answers in
 * columns. The two arrive independently, so a few flags derived from them decide between results,
 * a note that the search goes on, a note that the directory can't be reached, and a note that
 * nothing was found. The results lead elsewhere only through `SearchTools`, which is handed down
 * to both columns.
 */
import { useEffect, useState } from 'react';
import type { Bridge } from '../../../src/bridge/channels';
import { localizeWith } from '../../../src/i18n';
import type { FoundItem, ListedShow, SearchLine } from '../../../src/reader/records';
import { Button, useEscape, useUiLang } from '../kit';
import { DIRECTORY_UNREACHABLE } from '../subscriptions';
import { type ExpressionStat, findExpression } from './expressionIndex';
import { ResultsInDirectory } from './ResultsInDirectory';
import { ResultsInSubscriptions } from './ResultsInSubscriptions';
import styles from './Search.module.css';
import { useFoundHere, useFoundShows } from './useSearches';

/** Where the results lead. */
export interface SearchTools {
  readonly reader: Bridge['reader'];
  /**
   * An effect depends on this function, so it has to stay the same one between renders; a new one
   * each time would load the counts again.
   */
  readonly expressions: () => Promise<readonly ExpressionStat[]>;
  /**
   * Key and time suffice, so it takes a found line as well as the first place of an expression.
   */
  readonly openLine: (line: Pick<SearchLine, 'key' | 'ms'>) => void;
  readonly openItem: (item: FoundItem) => void;
  readonly openSource: (key: string) => void;
  readonly openShow: (show: ListedShow) => void;
  readonly signIn: () => void;
  readonly cancel: () => void;
}

interface SearchPageProps {
  readonly query: string;
  readonly langOf: (sourceKey: string) => string;
  readonly isSignedIn: boolean;
  readonly tools: SearchTools;
}

/**
 * The effect depends on whether there is a query, not on its words: going from 関 to 関西 doesn't
 * load again. Until the counts arrive, or if loading fails, the list is empty and no expression is
 * found.
 */
function useExpression(query: string, load: SearchTools['expressions']) {
  const [stats, setStats] = useState<readonly ExpressionStat[]>([]);
  const isWanted = query !== '';
  useEffect(() => {
    if (!isWanted) return;
    load().then(setStats, (error) => console.warn('[Tessaline] 说法没数成：', error));
  }, [isWanted, load]);
  return query ? findExpression(stats, query) : undefined;
}

/** What the subscriptions and the directory hold of some words. Each answer shows as it comes. */
export function SearchPage({ query, langOf, isSignedIn, tools }: SearchPageProps) {
  const { reader, expressions, cancel } = tools;
  useUiLang();
  useEscape(true, cancel);
  const { found, isSearching } = useFoundHere(reader, query);
  const answer = useFoundShows(reader, query);
  const isUnreachable = answer === 'unreachable';
  // Null also while the answer is awaited. An unreachable directory counts the same here, so the
  // page can't claim that nothing was found.
  const shows = isUnreachable ? null : answer;
  const expression = useExpression(query, expressions);
  // An expression alone is enough, but only once `found` is there, because the column needs it.
  const hasOwn =
    found !== null &&
    (expression !== undefined ||
      [found.sources, found.items, found.lines].some((list) => list.length > 0));
  const isEmpty = !hasOwn && !shows?.length;
  // Claimed only when both searches have answered. If `found` still belongs to 港 while the query
  // is already 潮, its emptiness says nothing about 潮.
  const isNothing = isEmpty && found?.query === query && !isSearching && shows !== null;
  // The note about the directory appears even beside own results, the one about searching only
  // while there is nothing to show.
  return (
    <main aria-label="搜索结果" className={styles.page}>
      <header className={styles.head}>
        <h1>搜索</h1>
        <Button kind="link" title="Esc" onClick={cancel}>
          取消
        </Button>
      </header>
      {isNothing && query && (
        <p role="status" className={styles.nothing}>
          {localizeWith('没找到「{s}」。换个写法，或者贴 RSS 链接。', { s: query })}
        </p>
      )}
      {(isUnreachable || (isEmpty && (isSearching || shows === null))) && (
        <p role="status" className={styles.nothing}>
          {isUnreachable ? DIRECTORY_UNREACHABLE : '正在找'}
        </p>
      )}
      <div className={styles.columns}>
        {hasOwn && (
          <ResultsInSubscriptions
            found={found}
            expression={expression}
            isSearching={isSearching}
            langOf={langOf}
            tools={tools}
          />
        )}
        {shows !== null && shows.length > 0 && (
          <ResultsInDirectory key={query} shows={shows} isSignedIn={isSignedIn} tools={tools} />
        )}
      </div>
    </main>
  );
}

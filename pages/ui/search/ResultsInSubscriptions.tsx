/*
 * Lists what was found among the subscriptions as rows with the matches marked, each leading to a
 * line, an item or a show. If the query names a colloquial expression, a button above the rows
 * tells how often it was counted and leads to the place where it was found first. Nothing is kept
 * here: every click goes to `tools`, and lines, items and shows all share the same `Row`.
 */
import type { ReactNode } from 'react';
import { formatClock } from '../../../src/core/minutesAndSeconds';
import type { FoundItem, ItemKind, SearchResults } from '../../../src/reader/records';
import { foundIcon } from '../items';
import { CoverThumb, Icon, Stamp, StudyText } from '../kit';
import type { ExpressionStat } from './expressionIndex';
import { Highlight } from './Highlight';
import styles from './Search.module.css';
import type { SearchTools } from './SearchPage';

/**
 * Typed as a full `Record`, so a new kind of item won't compile until it has a tag here.
 */
const TAGS: Readonly<Record<ItemKind, string>> = {
  episode: '单集标题',
  video: '视频标题',
  article: '文章标题',
};

/** The dialect is called otherwise than the category. */
const nameOf = (label: string) => (label === '关西' ? '关西腔' : label);

interface ResultsInSubscriptionsProps {
  readonly found: SearchResults & { readonly query: string };
  /**
   * Undefined where the query is no label of a counted expression, or the counts haven't come yet.
   * The button is left out then.
   */
  readonly expression: ExpressionStat | undefined;
  /** Transcripts are still looked through. */
  readonly isSearching: boolean;
  /**
   * Takes the key of a show, since the language is known per show and not per line or item.
   */
  readonly langOf: (sourceKey: string) => string;
  readonly tools: SearchTools;
}

/** Results among the subscriptions: what is said first, then titles, then shows. */
export function ResultsInSubscriptions({
  found,
  expression,
  isSearching,
  langOf,
  tools,
}: ResultsInSubscriptionsProps) {
  // The query that these results answer. It can differ from the one in the search box while a
  // newer search runs, so the marks go by this one and fit the texts on show.
  const { query, lines, items, sources } = found;
  // The three kinds of rows are separate arrays in one list. React compares keys within each
  // array, so the index of a line can't clash with the key of an item or a show.
  return (
    <section>
      <h2>
        我订阅里的
        {isSearching && <span role="status">还在搜字幕…</span>}
      </h2>
      {expression && (
        <button
          type="button"
          className={styles.expression}
          onClick={() => tools.openLine(expression.line)}
        >
          <Stamp color={expression.color}>{expression.label}</Stamp>
          <span className={styles.sentence}>
            {`${nameOf(expression.label)}的说法，订阅里出现了 ${expression.count} 次`}
          </span>
          <Icon name="chev" />
        </button>
      )}
      <ul className={styles.rows}>
        {lines.map((line, index) => {
          // One language serves the show's name, the title and the spoken text, as all of them
          // come from the same show.
          const lang = langOf(line.sourceKey);
          return (
            <Row
              // biome-ignore lint/suspicious/noArrayIndexKey: some transcripts say the same twice at one time
              key={index}
              onOpen={() => tools.openLine(line)}
              caption={
                <>
                  <Icon name="headphones" size={13} />
                  <StudyText lang={lang}>{line.sourceTitle}</StudyText>
                  <span aria-hidden>·</span>
                  <StudyText isCut lang={lang}>
                    {line.title}
                  </StudyText>
                  <span className={styles.time}>{formatClock(line.ms)}</span>
                </>
              }
            >
              <StudyText lang={lang} className={styles.line}>
                <Highlight text={line.text} query={query} />
              </StudyText>
            </Row>
          );
        })}
        {items.map((item) => (
          <ItemRow
            key={item.key}
            item={item}
            query={query}
            lang={langOf(item.sourceKey)}
            tools={tools}
          />
        ))}
        {sources.map(({ key, title, imageUrl }) => (
          <Row
            key={key}
            onOpen={() => tools.openSource(key)}
            caption={
              <>
                <CoverThumb key={imageUrl} src={imageUrl} title={title} size={12} radius={2} />
                <span className={styles.tag}>节目</span>
              </>
            }
          >
            <StudyText lang={langOf(key)} className={styles.title}>
              <Highlight text={title} query={query} />
            </StudyText>
          </Row>
        ))}
      </ul>
    </section>
  );
}

/**
 * Ignores case, as the marking in `highlightParts` does, so that both agree on what a match is. An
 * empty query is in every text.
 */
const isIn = (text: string, query: string) => text.toLowerCase().includes(query.toLowerCase());

interface ItemRowProps extends Pick<ResultsInSubscriptionsProps, 'tools'> {
  readonly item: FoundItem;
  readonly query: string;
  readonly lang: string;
}

function ItemRow({ item, query, lang, tools }: ItemRowProps) {
  const { title, summary } = item;
  // The title has precedence. For `tea`, the title `Green Tea` keeps the tag of its kind and shows
  // no summary, even if that has the word too. The title `Morning` with the summary `All about
  // tea` shows the summary in place of the tag, as otherwise nothing would tell why the item was
  // found. Where neither has the word, the tag stays and nothing is marked.
  const isInSummary = !isIn(title, query) && isIn(summary, query);
  return (
    <Row
      onOpen={() => tools.openItem(item)}
      caption={
        <>
          <Icon name={foundIcon(item.kind)} size={13} />
          <StudyText isCut lang={lang}>
            {item.sourceTitle}
          </StudyText>
          {!isInSummary && <span className={styles.tag}>{TAGS[item.kind]}</span>}
        </>
      }
    >
      <StudyText lang={lang} className={styles.title}>
        <Highlight text={title} query={query} />
      </StudyText>
      {isInSummary && (
        <StudyText isCut lang={lang} className={styles.summary}>
          <Highlight text={summary} query={query} />
        </StudyText>
      )}
    </Row>
  );
}

interface RowProps {
  readonly onOpen: () => void;
  readonly caption: ReactNode;
  readonly children: ReactNode;
}

/**
 * The whole row is one button, so neither `children` nor `caption` may hold a button or link of
 * its own. The components above can use this constant before its definition, because they render
 * only after the module has run.
 */
const Row = ({ onOpen, caption, children }: RowProps) => (
  <li>
    <button type="button" className={styles.row} onClick={onOpen}>
      {children}
      <span className={styles.caption}>{caption}</span>
    </button>
  </li>
);

/*
 * Holds the whole feed: the head with its tabs, the strip of shows or the waterfall, and the
 * notices below. Scope, kind and fall live in a place that is kept both in state and in the given
 * memory, so a new mount starts where the last one stopped. Items pass through the kind filter and
 * the preferences, at home also through the mixing with recommendations, and become cells. Hiding
 * a card changes the preferences, which recomputes the cells, and remembers the item so that it
 * can be brought back.
 */
import { useCallback, useEffect, useMemo, useState } from 'react';
import type { ReaderItem, ReaderSource } from '../../../../src/reader/records';
import { DemoCard, useQuotes } from '../../cards';
import { useChosenStudyLang, useObservable } from '../../kit';
import {
  ImportPrompt,
  RecCard,
  type RecShow,
  type RecSubscribe,
  recShowOfCard,
  useRecommendations,
} from '../../shows';
import { sourceSummaries } from '../../stores/folders';
import { useSourceLang } from '../../subscriptions';
import { useReaderTools } from '../readerTools';
import { FeedItemCard } from './FeedItemCard';
import { FeedNotices } from './FeedNotices';
import { type FeedMemory, newFeedPlace } from './feedMemory';
import {
  applyFeedPrefs,
  createFeedPrefs,
  markNotInterested,
  unmarkNotInterested,
} from './feedPrefs';
import { HomeEmpty } from './HomeEmpty';
import styles from './HomeFeed.module.css';
import { HomeHead } from './HomeHead';
import {
  cellKeyOf,
  collapseSameDay,
  estimateCellHeight,
  firstCells,
  type HomeCell,
  ITEM_KIND_OF,
} from './homeCells';
import { mixRecommendations } from './mixRecommendations';
import { NewLinesBanner } from './NewLinesBanner';
import { ShowStrip } from './ShowStrip';
import { Waterfall } from './waterfall/Waterfall';

interface HomeFeedProps {
  /** The one whose items are shown; all subscriptions at home. */
  readonly only?: ReaderSource | undefined;
  /**
   * Owned by the parent and written to here, so it outlives this component.
   */
  readonly memory: FeedMemory;
  readonly recSubscribe: RecSubscribe;
  /** Shows a recommended show beside the cards. */
  readonly onOpenRec: (show: RecShow) => void;
  /** Other cards are shown. */
  readonly onScope: () => void;
}

/** What there is to hear, see and read, as a waterfall of cards. */
export function HomeFeed(props: HomeFeedProps) {
  const { only, memory, recSubscribe, onOpenRec } = props;
  const tools = useReaderTools();
  const { subscriptions, folders, reader, showSource, addSubscription } = tools;
  const isHome = only === undefined;
  const isLoaded = useObservable(subscriptions, ({ loaded }) => loaded);
  const sources = useObservable(subscriptions, (state) => state.sources);
  // At home the items of all subscriptions, otherwise the store's current items.
  const items = useObservable(subscriptions, (state) => (isHome ? state.all : state.items));
  const arrangement = useObservable(folders);
  // Memory is read only on the first render. Later changes go through show, which sets both.
  const [place, setPlace] = useState(memory.current);
  const { scope, kind, fall } = place;
  // Builds a new place with a new fall, so the chosen tab does not take over the old position.
  // What next leaves out is kept: { kind: 'video' } changes the kind and leaves the scope. Memory
  // is written first and the state then takes that same object, so the two never differ.
  const show = (next: Partial<typeof place>) => {
    memory.current = newFeedPlace(next.scope ?? scope, next.kind ?? kind);
    setPlace(memory.current);
    if (next.scope) props.onScope();
  };

  // Passed as a function, so the store is created once per mount and not on each render.
  const [feedPrefs] = useState(createFeedPrefs);
  const prefs = useObservable(feedPrefs);
  // Only the latest hidden item is kept, so hiding a second one gives up the way back for the
  // first.
  const [hidden, setHidden] = useState<ReaderItem | null>(null);
  // Changes the preferences, which takes effect in the cells, and opens the notice through hidden.
  // Its identity stays the same between renders.
  const hide = useCallback(
    (item: ReaderItem) => {
      feedPrefs.change(markNotInterested(item.key, item.sourceKey));
      setHidden(item);
    },
    [feedPrefs],
  );

  const studied = useChosenStudyLang();
  const langOf = useSourceLang(sources);
  const { quotes, book } = useQuotes(reader, items, langOf);
  // Waits for the subscriptions to load and is switched off for a single source.
  const loaded = useRecommendations(isHome && isLoaded, studied);
  const recommended = loaded.length > 0 ? loaded : place.recommended;
  // The kind is filtered before the preferences are applied, and items of the same day are
  // collapsed only after that, so a hidden item cannot stand for its day.
  const cells = useMemo((): readonly HomeCell[] => {
    const ofKind = kind === 'all' ? items : items.filter((item) => item.kind === kind);
    const liked = applyFeedPrefs(ofKind, prefs);
    // A single source shows each item on its own card, so more is 0 and no stack is drawn. The
    // item is copied rather than changed, as it belongs to the store.
    if (!isHome) return liked.map((item) => ({ item: { ...item, more: 0 } }));
    // The introductory cells belong to no kind, so they appear only under 'all' and only without
    // sources.
    const first = sources.length === 0 && kind === 'all' ? firstCells(studied) : [];
    // Recommendations carry the kind of a source, which has to be translated into the kind of an
    // item before it can be compared with the tab.
    const recs = recommended.filter((rec) => kind === 'all' || ITEM_KIND_OF[rec.kind] === kind);
    const mixed = mixRecommendations(collapseSameDay(liked), recs, {
      before: place.cellKeys,
      lastSeen: fall.get().shown.at(-1)?.key,
    });
    return [...first, ...mixed];
  }, [items, kind, prefs, isHome, sources.length, studied, recommended, place, fall]);
  useEffect(() => {
    place.cellKeys = cells.map(cellKeyOf);
    place.recommended = recommended;
  }, [place, cells, recommended]);
  // Depends on the quotes because a quote changes the height of its card.
  const estimate = useCallback(
    (cell: HomeCell, width: number) =>
      estimateCellHeight(cell, width, 'item' in cell && quotes?.[cell.item.key] !== undefined),
    [quotes],
  );

  // The first three cases return early, which leaves the cell with an item for the end.
  function renderCell(cell: HomeCell) {
    if ('demo' in cell) return <DemoCard lang={cell.demo} />;
    if ('tools' in cell) {
      return (
        <ImportPrompt onImport={tools.importSubscriptions} onSearch={() => addSubscription()} />
      );
    }
    if ('rec' in cell) {
      const show = recShowOfCard(cell.rec);
      return (
        <RecCard
          rec={cell.rec}
          sub={recSubscribe.subs[show.feedUrl]}
          onPick={() => onOpenRec(show)}
          onSubscribe={() => recSubscribe.subscribe(show)}
        />
      );
    }
    const { key, sourceKey } = cell.item;
    return (
      <FeedItemCard
        item={cell.item}
        quote={quotes?.[key]}
        line={book?.byId.get(key)}
        colors={book?.colors}
        lang={langOf(sourceKey)}
        onHide={hide}
      />
    );
  }

  const isEmpty = sources.length === 0;
  // The list of all items comes a moment after the sources.
  const isComing = items.length === 0 && (only ? [only] : sources).some(({ total }) => total > 0);
  // A function, so the summaries are computed only when the strip is really rendered.
  const shows = () =>
    sourceSummaries(sources, arrangement, items).filter(
      (source) => kind === 'all' || ITEM_KIND_OF[source.kind] === kind,
    );
  // Once loaded, home in scope 'subs' shows either the empty page or the strip, and anything else
  // shows the waterfall when its quotes are ready. The waterfall's key holds scope and kind, so
  // another tab builds it anew instead of reusing the measurements of the old one.
  return (
    <section aria-label="瀑布流" className={styles.feed}>
      <HomeHead
        only={only}
        {...{ scope, kind }}
        onScope={(next) => next !== scope && show({ scope: next })}
        onKind={(next) => next !== kind && show({ kind: next })}
      />
      <div className={styles.scroller}>
        {isHome && <NewLinesBanner />}
        {isLoaded && isHome && scope === 'subs' ? (
          isEmpty ? (
            <HomeEmpty recSubscribe={recSubscribe} onRecs={() => show({ scope: 'rec' })} />
          ) : (
            <ShowStrip
              shows={shows()}
              langOf={langOf}
              onSource={showSource}
              onAdd={() => addSubscription()}
            />
          )
        ) : (
          isLoaded &&
          quotes &&
          !isComing && (
            <Waterfall
              key={`${scope} ${kind}`}
              {...{ cells, estimate, fall }}
              label={only?.title ?? '推荐'}
              keyOf={cellKeyOf}
              render={renderCell}
            />
          )
        )}
      </div>
      <FeedNotices
        recSubscribe={recSubscribe}
        isHiding={hidden !== null}
        onUnhide={() => {
          // Takes the same pair of keys that hide had put in. Closing the notice clears only
          // hidden and leaves the preference as it is.
          if (hidden) feedPrefs.change(unmarkNotInterested(hidden.key, hidden.sourceKey));
          setHidden(null);
        }}
        onClose={() => setHidden(null)}
      />
    </section>
  );
}

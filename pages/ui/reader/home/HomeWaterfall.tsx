/*
 * Puts home together: head, banner, content and notices around one scroller. The place with its
 * scope and kind is kept in state and in the given memory, and the cells write their order and
 * recommendations into that same object. Choosing a tab replaces the place, while hiding an item
 * changes the shared preferences, which the cells observe. The content is the waterfall, the empty
 * page or the strip of subscribed shows.
 */
import { useCallback, useLayoutEffect, useRef, useState } from 'react';
import type { ReaderItem } from '../../../../src/reader/records';
import { useSourceLang } from '../../items';
import { useObservable } from '../../kit';
import { sourceSummaries } from '../../stores/folders';
import { useReaderTools } from '../readerTools';
import { HomeCells, type HomeCellsProps } from './HomeCells';
import { HomeEmpty } from './HomeEmpty';
import { HomeHead } from './HomeHead';
import { HomeNotices } from './HomeNotices';
import styles from './HomeWaterfall.module.css';
import { ITEM_KIND_OF } from './homeCards';
import { type HomeMemory, newHomePlace } from './homeMemory';
import type { HomeKind } from './homeTabs';
import { NewLinesBanner } from './NewLinesBanner';
import { markNotInterested, unmarkNotInterested } from './notInterested';
import { ShowStrip } from './ShowStrip';

/**
 * Takes the props of the cells except the two that are made here, so the rest can be handed on as
 * they come.
 */
interface HomeWaterfallProps extends Omit<HomeCellsProps, 'place' | 'onHide'> {
  readonly memory: HomeMemory;
  /** Recommendations give way to the subscriptions themselves, or the other way round. */
  readonly onScope: () => void;
}

/** What there is to hear, see and read, as a waterfall of cards. */
export function HomeWaterfall({ memory, onScope, ...feed }: HomeWaterfallProps) {
  const { only, recSubscribe } = feed;
  const { subscriptions, notInterested } = useReaderTools();
  const isLoaded = useObservable(subscriptions, ({ loaded }) => loaded);
  const isNew = useObservable(subscriptions, ({ sources }) => sources.length === 0);
  const view = useObservable(subscriptions, (state) => state.view);
  const scroller = useRef<HTMLDivElement>(null);
  // Starts with the current view, so the first run of the effect does not scroll and a position
  // restored on mount is left alone.
  const shown = useRef(view);
  // A layout effect runs before the browser paints, so the new view is not seen at the old scroll
  // position first.
  useLayoutEffect(() => {
    if (shown.current !== view) scroller.current?.scrollTo(0, 0);
    shown.current = view;
  }, [view]);
  // Memory counts only on mount; afterwards show keeps it equal to the state.
  const [place, setPlace] = useState(memory.current);
  const { scope, kind } = place;
  // The recommendations are carried over from the old place, where the cells have stored them, so
  // a change of tab need not start without any. Scope and kind keep their value when next leaves
  // them out, and the parent hears only about a change of scope.
  function show(next: Partial<Pick<typeof place, 'scope' | 'kind'>>) {
    memory.current = newHomePlace(place.recommended, next.scope ?? scope, next.kind ?? kind);
    setPlace(memory.current);
    if (next.scope) onScope();
  }

  const [hidden, setHidden] = useState<ReaderItem | null>(null);
  // Stable between renders, which the memoized cards need in order not to render again with each
  // change here.
  const hide = useCallback(
    (item: ReaderItem) => {
      notInterested.change(markNotInterested(item.key, item.sourceKey));
      setHidden(item);
    },
    [notInterested],
  );
  function unhide() {
    // Uses both keys of the item, because hiding it counted against its source as well. Without a
    // hidden item there is nothing to take back.
    if (hidden) notInterested.change(unmarkNotInterested(hidden.key, hidden.sourceKey));
    setHidden(null);
  }

  // A single source gets the cells whatever the scope is. The key makes a change of scope or kind
  // mount them anew, so nothing held for the old place is carried into the new one.
  function content() {
    if (only || scope === 'rec') {
      return <HomeCells key={`${scope} ${kind}`} {...feed} place={place} onHide={hide} />;
    }
    return isNew ? (
      <HomeEmpty recSubscribe={recSubscribe} onRecs={() => show({ scope: 'rec' })} />
    ) : (
      <SubscribedShows kind={kind} />
    );
  }
  return (
    <section aria-label="瀑布流" className={styles.feed}>
      <HomeHead
        only={only}
        scope={scope}
        kind={kind}
        onScope={(next) => next !== scope && show({ scope: next })}
        onKind={(next) => next !== kind && show({ kind: next })}
      />
      <div ref={scroller} className={styles.scroller}>
        {!only && <NewLinesBanner />}
        {isLoaded && content()}
      </div>
      <HomeNotices
        recSubscribe={recSubscribe}
        isHiding={hidden !== null}
        onUnhide={unhide}
        onClose={() => setHidden(null)}
      />
    </section>
  );
}

/**
 * A component of its own, so the whole subscriptions state and the folders are observed only while
 * the strip is visible.
 */
function SubscribedShows({ kind }: { readonly kind: HomeKind }) {
  const { subscriptions, folders, showSource, addSubscription } = useReaderTools();
  const { sources, all } = useObservable(subscriptions);
  const arrangement = useObservable(folders);
  const langOf = useSourceLang(sources);
  // Summaries come from the items of all subscriptions and are then narrowed to the tab: under
  // 'video' only sources of kind 'youtube' remain.
  const shows = sourceSummaries(sources, arrangement, all).filter(
    (source) => kind === 'all' || ITEM_KIND_OF[source.kind] === kind,
  );
  return (
    <ShowStrip
      shows={shows}
      langOf={langOf}
      onSource={showSource}
      onAdd={() => addSubscription()}
    />
  );
}

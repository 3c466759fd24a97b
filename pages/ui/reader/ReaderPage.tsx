/*
 * Lays out the reader: the subscriptions store says which view, layout and item are chosen, and
 * from these the page shows either a grid of cards or one column with a list. Beside it lies the
 * sheet of an item or the panel of a recommended show, never both. The selected item lives in the
 * store, while the show, the closed sheet and the context menu are state of this page. Handlers
 * therefore often have to change both sides together.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { ReaderItem } from '../../../src/reader/records';
import { MaterialLang, useChosenStudyLang, useObservable } from '../kit';
import { usePlayQueue } from '../listening';
import { type RecShow, RecShowPanel, useRecSubscribe } from '../shows';
import { type ReaderView, shownLayout } from '../stores/reader';
import { ItemDetail } from './detail/ItemDetail';
import { markedReadText, SubscribeNotice } from './home/HomeNotices';
import { HomeWaterfall } from './home/HomeWaterfall';
import type { HomeMemory } from './home/homeMemory';
import { LayoutSwitch } from './home/LayoutSwitch';
import { UnreadList } from './home/list/UnreadList';
import { RefreshButton } from './home/RefreshButton';
import styles from './ReaderPage.module.css';
import { useReaderTools } from './readerTools';
import { ItemContextMenu, ItemMenuContext } from './rows/ItemContextMenu';
import { SubscriptionList } from './subscription/SubscriptionList';

/** Where a list was scrolled to, for when the learner comes back from an item. */
export interface ScrollPlace {
  /**
   * Compared by identity, so the place counts only for this very view object.
   */
  readonly view: ReaderView;
  readonly top: number;
}

interface ReaderPageProps {
  /**
   * Owned by the caller, so it outlasts this page when an item opens elsewhere and the page is
   * unmounted.
   */
  readonly place: { current: ScrollPlace | null };
  /** How this view was left. */
  readonly feed: HomeMemory;
  readonly onSaved: (() => void) | undefined;
}

/** What is new in all subscriptions, or everything of one, and the selected item beside it. */
export function ReaderPage({ place, feed, onSaved }: ReaderPageProps) {
  const { subscriptions } = useReaderTools();
  // Without a queue, rows get null in place of a menu opener, and no context menu is rendered.
  const queue = usePlayQueue();
  const studied = useChosenStudyLang();
  const view = useObservable(subscriptions, (state) => state.view);
  // Undefined on the home view, and also when the viewed source is no longer among the sources. In
  // that second case the page falls back to a column whose scroller stays empty.
  const source = useObservable(subscriptions, ({ sources }) =>
    view.kind === 'source' ? sources.find(({ key }) => key === view.key) : undefined,
  );
  const isHome = view.kind === 'today';
  const layout = useObservable(subscriptions, shownLayout);
  const isGrid = layout === 'grid' && (isHome || source !== undefined);
  const isSelected = useObservable(subscriptions, ({ selected }) => selected !== null);
  /** Articles are read beside their list, so the sheet lies there from the start. */
  const [closedIn, setClosedIn] = useState<ReaderView | null>(null);
  // A selected item always has its sheet. Without one, only a site in the list layout does, until
  // it is closed. Since closedIn holds the view object itself, another view object brings the
  // sheet back.
  const hasDetail = isSelected || (!isGrid && source?.kind === 'site' && closedIn !== view);
  const recSubscribe = useRecSubscribe();
  const [rec, setRec] = useState<RecShow | null>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the show belongs to the cards
  useEffect(() => setRec(null), [view, isGrid]);
  // The sheet hides the show anyway, but if the show were kept here, it would reappear as soon as
  // the item is closed.
  useEffect(() => {
    if (isSelected) setRec(null);
  }, [isSelected]);
  const [menu, setMenu] = useState<{ item: ReaderItem; point: { x: number; y: number } }>();
  const scroller = useRef<HTMLDivElement>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another layout has another scroller
  useLayoutEffect(() => {
    // Done in a layout effect, before the browser paints, so the list doesn't flash at its top
    // first. The grid doesn't attach this ref, so there the effect ends early and leaves the
    // remembered place alone.
    const list = scroller.current;
    if (!list) return undefined;
    const isKnown = place.current?.view === view;
    // A view that wasn't the last one left begins at the top, because the same scroller element
    // can still stand where the previous list was.
    list.scrollTop = isKnown ? (place.current?.top ?? 0) : 0;
    // Not while it scrolls: asking where it is makes the browser lay out the page at once.
    return () => {
      // Runs when the view or layout changes and when the page goes. Both view and list are those
      // the effect began with, so the place is noted for the view that is being left.
      place.current = { view, top: list.scrollTop };
    };
  }, [view, place, isGrid]);

  return (
    <ItemMenuContext value={queue ? (item, point) => setMenu({ item, point }) : null}>
      <MaterialLang value={studied}>
        <main className={styles.page}>
          <div
            className={styles.columns}
            data-split={hasDetail || rec !== null || undefined}
            data-picked={isSelected || rec !== null || undefined}
          >
            {isGrid ? (
              <HomeWaterfall
                key={source?.key ?? ''}
                only={source}
                memory={feed}
                recSubscribe={recSubscribe}
                onOpenRec={(show) => {
                  // The selection has to go first: the panel is rendered only without a sheet, and
                  // the effect on isSelected wouldn't run again for an item that was selected
                  // already.
                  subscriptions.deselect();
                  setRec(show);
                }}
                onScope={() => {
                  // Another scope shows other cards, so neither an item nor a show picked from the
                  // earlier ones stays beside them.
                  subscriptions.deselect();
                  setRec(null);
                }}
              />
            ) : (
              <section
                aria-label={isHome ? '首页的内容' : '这个来源的内容'}
                className={styles.column}
              >
                {isHome && <HomeHead />}
                <div ref={scroller} className={styles.scroller}>
                  {isHome ? (
                    <UnreadList scroller={scroller} recSubscribe={recSubscribe} />
                  ) : (
                    source && (
                      <SubscriptionList
                        key={source.key}
                        memory={feed}
                        source={source}
                        scroller={scroller}
                      />
                    )
                  )}
                </div>
                <UndoLine />
                <SubscribeNotice recSubscribe={recSubscribe} />
              </section>
            )}
            {hasDetail && (
              <ItemDetail
                onSaved={onSaved}
                onClose={() => {
                  subscriptions.deselect();
                  // Deselecting alone isn't enough for a site, whose sheet is there without a
                  // selection. Noting the view closes it until another view or an item is chosen.
                  setClosedIn(view);
                }}
              />
            )}
            {rec && !hasDetail && (
              <RecShowPanel
                key={rec.feedUrl}
                show={rec}
                sub={recSubscribe.subs[rec.feedUrl]}
                onSubscribe={() => recSubscribe.subscribe(rec)}
                onClose={() => setRec(null)}
              />
            )}
          </div>
          <p role="status" data-no-i18n="" className="read-out">
            {recSubscribe.done}
          </p>
          {queue && menu && (
            <ItemContextMenu {...menu} queue={queue} onClose={() => setMenu(undefined)} />
          )}
        </main>
      </MaterialLang>
    </ItemMenuContext>
  );
}

/**
 * Rendered only above the list on the home view, which is why the switch is given a fixed layout.
 */
function HomeHead() {
  const { subscriptions, attempt } = useReaderTools();
  return (
    <header className={styles.head}>
      <h1>首页</h1>
      <LayoutSwitch layout="list" onPick={(layout) => attempt(subscriptions.setLayout(layout))} />
      <RefreshButton />
    </header>
  );
}

function UndoLine() {
  const { subscriptions, attempt } = useReaderTools();
  const marked = useObservable(subscriptions, ({ undoRead }) => undoRead);
  // Shown as long as the store holds something to undo; the line has no timer of its own.
  if (!marked) return null;
  return (
    <p role="status" className={styles.undo}>
      <span>{markedReadText(marked.length)}</span>
      <button
        type="button"
        className={styles.undoButton}
        onClick={() => attempt(subscriptions.undoAllRead())}
      >
        撤销
      </button>
    </p>
  );
}

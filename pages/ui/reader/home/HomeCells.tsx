/*
 * Turns the subscriptions' items and the recommendations into cells and lays them out in a
 * waterfall. The cells are computed from the items, the preferences and the place, and an effect
 * then writes their order and the recommendations back into that same place. The next computation
 * reads them there, so cards already seen can keep their position. Nothing is drawn until the
 * items and their quotes are there.
 */
import { useCallback, useEffect, useMemo } from 'react';
import type { ReaderItem, ReaderSource } from '../../../../src/reader/records';
import { DemoCard, useQuotes } from '../../cards';
import { useSourceLang } from '../../items';
import { ProgressRing, useChosenStudyLang, useObservable } from '../../kit';
import {
  ImportPrompt,
  RecCard,
  type Recommendation,
  type RecShow,
  type RecSubscribe,
  recShowOfCard,
  useRecommendations,
} from '../../shows';
import { useReaderTools } from '../readerTools';
import { CardWithMenu } from './CardWithMenu';
import styles from './HomeCells.module.css';
import { cellKeyOf, estimateCellHeight, type HomeCell, homeCells, sourceCells } from './homeCards';
import type { HomePlace } from './homeMemory';
import { Waterfall } from './waterfall/Waterfall';

export interface HomeCellsProps {
  /** The one whose items are shown; all subscriptions at home. */
  readonly only: ReaderSource | undefined;
  /**
   * Shared and mutable: cellKeys and recommended are overwritten after rendering, without causing
   * a new render.
   */
  readonly place: HomePlace;
  readonly recSubscribe: RecSubscribe;
  /** Shows a recommended show beside the cards. */
  readonly onOpenRec: (show: RecShow) => void;
  readonly onHide: (item: ReaderItem) => void;
}

/**
 * One constant array, because a fresh [] on each render would change the dependencies below and
 * recompute the cells every time.
 */
const NONE: readonly Recommendation[] = [];

/** The items as they are liked; at home mixed with what else there is to hear, see and read. */
function useCells(
  items: readonly ReaderItem[],
  { only, place }: Pick<HomeCellsProps, 'only' | 'place'>,
): { readonly cells: readonly HomeCell[]; readonly isSearching: boolean } {
  const { subscriptions, notInterested, isCovered } = useReaderTools();
  const prefs = useObservable(notInterested);
  // True without any source, which lets homeCells put its introductory cells in front.
  const isNew = useObservable(subscriptions, ({ sources }) => sources.length === 0);
  const studied = useChosenStudyLang();
  // The welcome page has its own, in the language that is chosen there.
  const isHeld = useObservable(isCovered);
  // Asked for only at home, as a single source shows no recommendations, and not while isCovered
  // holds.
  const loaded = useRecommendations(only === undefined && !isHeld, studied);
  // The remembered list counts only for the language it was fetched in: a list kept for 'ja' is
  // dropped once 'en' is studied.
  const known = place.recommended.lang === studied ? place.recommended.list : NONE;
  // An empty answer is treated like none, so the remembered recommendations stay in place instead
  // of vanishing.
  const recommended = loaded?.length ? loaded : known;
  const isSource = only !== undefined;
  // The place is read here but not observed: its object stays the same when the effect below
  // writes to it, so that write does not trigger another computation.
  const cells = useMemo((): readonly HomeCell[] => {
    const { kind, fall, cellKeys } = place;
    const liked = { items, kind, prefs };
    if (isSource) return sourceCells(liked);
    // The order of the previous cells and the key of the last one shown. The fall is read with
    // get() at this moment, so scrolling alone does not reorder anything.
    const seen = { before: cellKeys, lastSeen: fall.get().shown.at(-1)?.key };
    return homeCells({ ...liked, recommended, seen, newFor: isNew ? studied : null });
  }, [items, place, prefs, isSource, isNew, studied, recommended]);
  // Has to run after rendering: the computation above needs the order from before, which would be
  // lost if it were overwritten first.
  useEffect(() => {
    place.cellKeys = cells.map(cellKeyOf);
    place.recommended = { lang: studied, list: recommended };
  }, [place, cells, studied, recommended]);
  // Demo, tools and recommendation cells have no item, so a waterfall made only of those still
  // counts as bare.
  const isBare = !cells.some((cell) => 'item' in cell);
  // The ring shows only while there is nothing to look at but the introductory cells: one
  // remembered recommendation or one item is enough to leave it out.
  return { cells, isSearching: isBare && !isSource && !loaded && recommended.length === 0 };
}

/** The cards of the waterfall. */
export function HomeCells(props: HomeCellsProps) {
  const { only, place, recSubscribe, onOpenRec, onHide } = props;
  const { subscriptions, reader, importSubscriptions, addSubscription } = useReaderTools();
  const sources = useObservable(subscriptions, (state) => state.sources);
  const items = useObservable(subscriptions, ({ all, items }) => (only ? items : all));
  const { cells, isSearching } = useCells(items, { only, place });
  const langOf = useSourceLang(sources);
  const { quotes, book } = useQuotes(reader, items, langOf);
  // Gets a new identity when the quotes change, since a card with a quote is estimated at another
  // height than one without.
  const estimate = useCallback(
    (cell: HomeCell, width: number) =>
      estimateCellHeight(cell, width, 'item' in cell && quotes?.[cell.item.key] !== undefined),
    [quotes],
  );
  // The list of all items comes a moment after the sources.
  const isComing = items.length === 0 && (only ? [only] : sources).some(({ total }) => total > 0);
  // Stands below all hooks, which must run in the same order on each render. A source with a total
  // of 12 but no items yet means waiting, while sources that all have a total of 0 let the
  // waterfall appear.
  if (isComing || !quotes) return null;

  // Tells the kinds of cell apart by the property they carry, so the item case is what remains at
  // the end.
  function renderCell(cell: HomeCell) {
    if ('demo' in cell) return <DemoCard lang={cell.demo} />;
    if ('tools' in cell) {
      return <ImportPrompt onImport={importSubscriptions} onSearch={() => addSubscription()} />;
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
      <CardWithMenu
        item={cell.item}
        quote={quotes?.[key]}
        line={book?.byId.get(key)}
        colors={book?.colors}
        lang={langOf(sourceKey)}
        onHide={onHide}
      />
    );
  }
  return (
    <>
      <Waterfall
        cells={cells}
        estimate={estimate}
        fall={place.fall}
        label={only?.title ?? '推荐'}
        keyOf={cellKeyOf}
        render={renderCell}
      />
      {isSearching && (
        <p className={styles.searching}>
          <ProgressRing label="加载中" size={22} />
        </p>
      )}
    </>
  );
}

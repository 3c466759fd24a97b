import { createObservable, type Observable } from '../../../../../src/state/observable';
import { type Columns, columnsFor } from './howManyColumns';
import {
  cellsInSight,
  type Fall,
  isInSight,
  layOut,
  layOutAnew,
  type PlacedCell,
} from './whereCardsStand';

export interface FallView {
  readonly columns: Columns | null;
  /** The cells to build, in the order of the list. */
  readonly shown: readonly PlacedCell[];
  readonly height: number;
  /** Where the window is to be, from the upper edge of the cells. */
  readonly scrollTop: number;
  /** Cells change places in the learner's sight, and glide there. */
  readonly isGliding: boolean;
}

/** A waterfall's places. Whoever keeps it finds the waterfall as it was. */
export interface FallStore extends Observable<FallView> {
  /** `estimate` gives the height of a cell until it was built once. */
  show(keys: readonly string[], estimate: (index: number, columnWidth: number) => number): void;
  /** The size of the page around the columns. */
  resize(page: { readonly width: number; readonly height: number }): void;
  /** The cell with the focus: it stays built, and in place until the learner scrolls. */
  hold(key: string | undefined): void;
  scroll(scrollTop: number): void;
  /** The heights of built cells by their keys. */
  measure(heights: ReadonlyMap<string, number>): void;
}

/** Smaller differences come from rounding. */
const SAME = 0.5;
const NOTHING: FallView = {
  columns: null,
  shown: [],
  height: 0,
  scrollTop: 0,
  isGliding: false,
};

export function createFall(): FallStore {
  const view = createObservable(NOTHING);
  const heights = new Map<string, number>();
  const columnOf = new Map<string, number>();
  let keys: readonly string[] = [];
  let estimate: (index: number, columnWidth: number) => number = () => 0;
  let columns: Columns | null = null;
  let fall: Fall | undefined;
  let windowHeight = 0;
  let held: string | undefined;
  let anchor: string | undefined;

  const layoutFor = ({ count, width }: Columns) => ({
    keys,
    columns: count,
    heightOf: (index: number) =>
      heights.get(keys[index] ?? '') ?? Math.round(estimate(index, width)),
  });

  function publish(next: Fall, isGliding: boolean) {
    // What moves together with the window stands still for the learner.
    const glides = isGliding && next.scrollTop === fall?.scrollTop;
    fall = next;
    const [first, last] = cellsInSight(next, windowHeight);
    const shown = next.cells.filter(
      ({ key }, index) => (index >= first && index <= last) || key === held,
    );
    for (const { key, column } of shown) columnOf.set(key, column);
    const { height, scrollTop } = next;
    view.set({ columns, shown, height, scrollTop, isGliding: glides });
  }

  const isSeen = (cell: PlacedCell) =>
    fall !== undefined && isInSight(cell, fall.scrollTop, windowHeight);
  function layAgain(isGliding: boolean) {
    if (!columns) return;
    const staying = fall?.cells.find((cell) => cell.key === anchor && isSeen(cell))?.key;
    publish(layOut({ ...layoutFor(columns), columnOf, anchor: staying }, fall), isGliding);
  }

  return {
    get: view.get,
    subscribe: view.subscribe,
    show(next, estimateNext) {
      const isSame = next.length === keys.length && next.every((key, at) => key === keys[at]);
      const hadCells = keys.length > 0;
      keys = next;
      estimate = estimateNext;
      layAgain(hadCells && !isSame);
    },
    hold(key) {
      held = key;
      anchor = key ?? anchor;
    },
    resize({ width, height }) {
      const isTaller = height > windowHeight;
      windowHeight = height;
      const next = columnsFor(width);
      if (columns?.width === next.width && columns.count === next.count) {
        if (isTaller && fall) publish(fall, false);
        return;
      }
      columns = next;
      heights.clear();
      columnOf.clear();
      publish(layOutAnew(layoutFor(next), fall, anchor, height), false);
    },
    scroll(scrollTop) {
      if (!fall || !columns || scrollTop === fall.scrollTop) return;
      // The browser rounds where it was told to scroll.
      if (Math.abs(scrollTop - fall.scrollTop) > 1) anchor = undefined;
      fall = { ...fall, scrollTop };
      const isRoomInSight = fall.leads.some((lead) => lead > 0 && lead >= scrollTop);
      if (isRoomInSight) {
        publish({ ...layOut({ ...layoutFor(columns), columnOf }), scrollTop }, true);
        return;
      }
      const { cells } = fall;
      const { shown } = view.get();
      const isBuilt = cellsInSight(fall, windowHeight, 0).every((at) => {
        const cell = cells[at];
        return cell === undefined || shown.includes(cell);
      });
      if (!isBuilt) publish(fall, false);
    },
    measure(measured) {
      const news = [...measured].filter(
        ([key, height]) => !(Math.abs((heights.get(key) ?? Number.NaN) - height) < SAME),
      );
      if (news.length === 0) return;
      for (const [key, height] of news) heights.set(key, height);
      layAgain(view.get().isGliding);
    },
  };
}

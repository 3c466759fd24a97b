/*
 * Draws the cells that a `FallStore` has placed and tells the store what only the browser knows.
 * Keys, page size, scroll position, focus and measured heights go into the store; its view comes
 * back with the cells to build, their places and the scroll position to take. The store is handed
 * in from outside, so places and scroll position can outlast this component.
 */
import { type ReactNode, useCallback, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { useObservable } from '../../../kit';
import type { FallStore } from './createFall';
import { GAP } from './howManyColumns';
import styles from './Waterfall.module.css';

interface WaterfallProps<Cell> {
  readonly cells: readonly Cell[];
  readonly keyOf: (cell: Cell) => string;
  /** Pixels, until the cell was built once. */
  readonly estimate: (cell: Cell, columnWidth: number) => number;
  readonly render: (cell: Cell) => ReactNode;
  readonly fall: FallStore;
  readonly label: string;
}

/**
 * Focus may land on something deep inside a cell, so the search goes up to the element that
 * carries the key.
 */
const keyOfItem = (item: Element) => item.closest<HTMLElement>('[data-cell]')?.dataset.cell;
const heightsOf = (items: readonly Element[]) =>
  new Map(items.map((item) => [keyOfItem(item) ?? '', item.getBoundingClientRect().height]));

/**
 * Cells in columns, of which only those near the visible part are built. Its parent is what scrolls;
 * other things may stand above it there.
 */
export function Waterfall<Cell>(props: WaterfallProps<Cell>) {
  const { cells, keyOf, estimate, render, fall, label } = props;
  const view = useObservable(fall);
  const list = useRef<HTMLUListElement>(null);
  // Keys must be unique: the store gets the keys of this map, and the index it passes to
  // `estimate` is used on `cells`.
  const byKey = useMemo(
    () => new Map(cells.map((cell, index) => [keyOf(cell), { cell, index }])),
    [cells, keyOf],
  );

  useLayoutEffect(() => {
    fall.show([...byKey.keys()], (index, width) => estimate(cells[index] as Cell, width));
  }, [fall, byKey, cells, estimate]);

  useLayoutEffect(() => {
    const page = list.current?.parentElement;
    if (!page) return undefined;
    const resize = () => fall.resize({ width: page.clientWidth, height: page.clientHeight });
    // The store counts from the upper edge of the cells, so whatever stands above them is taken
    // off; the result is negative while that edge is below the top of the page.
    const follow = () => fall.scroll(page.scrollTop - (list.current?.offsetTop ?? 0));
    resize();
    const sizes = new ResizeObserver(resize);
    sizes.observe(page);
    page.addEventListener('scroll', follow, { passive: true });
    return () => {
      sizes.disconnect();
      page.removeEventListener('scroll', follow);
    };
  }, [fall]);

  const [heights] = useState(
    () => new ResizeObserver((seen) => fall.measure(heightsOf(seen.map(({ target }) => target)))),
  );
  // Kept stable, so that React doesn't detach and observe each cell again on every render; the
  // returned function is the ref's cleanup.
  const observe = useCallback(
    (item: HTMLLIElement) => {
      heights.observe(item);
      return () => heights.unobserve(item);
    },
    [heights],
  );
  // Runs before the browser paints, so a correction isn't seen as a jump. With the list 120 pixels
  // down and the page at 500, `top` is 380; if the view wants 400, the page goes to 520. Measuring
  // may publish a new view and run this again, which ends once the heights no longer differ
  // noticeably.
  useLayoutEffect(() => {
    const ul = list.current;
    const page = ul?.parentElement;
    if (!page) return;
    const top = page.scrollTop - ul.offsetTop;
    // Above the cells stands what belongs to the whole page: it may stay in sight.
    if (Math.abs(top - view.scrollTop) >= 1 && (top > 0 || view.scrollTop > 0)) {
      page.scrollTop = Math.max(0, view.scrollTop) + ul.offsetTop;
    }
    // New cells are measured before they are seen.
    fall.measure(heightsOf([...ul.children]));
  }, [fall, view]);

  return (
    <ul
      ref={list}
      aria-label={label}
      data-gliding={view.isGliding || undefined}
      className={styles.cells}
      style={{ height: view.height }}
      onFocus={({ target }) => fall.hold(keyOfItem(target))}
      onBlur={() => fall.hold(undefined)}
    >
      {view.shown.map(({ key, column, top }) => {
        const known = byKey.get(key);
        // After `cells` change, this render still has the old view, which can name a cell that is
        // gone.
        if (!known) return null;
        const width = view.columns?.width ?? 0;
        return (
          <li
            key={key}
            ref={observe}
            data-cell={key}
            aria-setsize={cells.length}
            aria-posinset={known.index + 1}
            style={{ width, insetInlineStart: column * (width + GAP), insetBlockStart: top }}
          >
            {render(known.cell)}
          </li>
        );
      })}
    </ul>
  );
}

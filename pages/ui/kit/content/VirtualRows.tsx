import { defaultRangeExtractor, useVirtualizer } from '@tanstack/react-virtual';
import {
  type KeyboardEvent,
  type ReactNode,
  type RefObject,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import styles from './VirtualRows.module.css';

const OVERSCAN = 6;

interface VirtualRowsProps<Row> {
  readonly rows: readonly Row[];
  readonly label: string;
  /** What scrolls; the rows may stand below other things in it. */
  readonly scroller: RefObject<HTMLElement | null>;
  readonly keyOf: (row: Row) => string;
  /** Pixels. */
  readonly heightOf: (row: Row) => number;
  readonly render: (row: Row) => ReactNode;
}

/** A long list of which only the rows near the visible part are built. */
export function VirtualRows<Row>(props: VirtualRowsProps<Row>) {
  const list = useRef<HTMLUListElement>(null);
  const [top, setTop] = useState<number | null>(null);
  // Here and not below, so that it isn't measured while the list scrolls. What scrolls is only there
  // after the first time, so there is always a second one.
  useLayoutEffect(() => setTop(list.current?.offsetTop ?? 0));
  return <RowsAndMarksShown {...props} list={list} top={top ?? 0} />;
}

interface RowsAndMarksShownProps<Row> extends VirtualRowsProps<Row> {
  readonly list: RefObject<HTMLUListElement | null>;
  /** Where the list begins in what scrolls. */
  readonly top: number;
}

function RowsAndMarksShown<Row>(props: RowsAndMarksShownProps<Row>) {
  const { rows, label, scroller, keyOf, heightOf, render, list, top } = props;
  /** The row that has the focus stays, or it would be lost when it scrolls out of sight. */
  const [focused, setFocused] = useState<number | null>(null);
  const virtual = useVirtualizer<HTMLElement, HTMLLIElement>({
    count: rows.length,
    getScrollElement: () => scroller.current,
    estimateSize: (index) => heightOf(rows[index] as Row),
    getItemKey: (index) => keyOf(rows[index] as Row),
    overscan: OVERSCAN,
    scrollMargin: top,
    rangeExtractor(range) {
      const shown = defaultRangeExtractor(range);
      if (focused === null || focused >= rows.length || shown.includes(focused)) return shown;
      return [...shown, focused].sort((a, b) => a - b);
    },
  });

  /** Arrow keys lead from row to row, past those that only name a group. */
  function step(event: KeyboardEvent<HTMLElement>) {
    const by = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    const row = (event.target as Element).closest<HTMLElement>('[data-index]');
    if (!by || !row || event.defaultPrevented) return;
    event.preventDefault();
    const from = Number(row.dataset.index);
    virtual.scrollToIndex(Math.min(rows.length - 1, Math.max(0, from + by)));
    // The row to go to may be built only after this scrolling.
    requestAnimationFrame(() => {
      const built = list.current?.querySelectorAll<HTMLElement>('[data-index]') ?? [];
      const others = [...built].filter(({ dataset }) => (Number(dataset.index) - from) * by > 0);
      const buttons = (by > 0 ? others : others.reverse()).map((next) =>
        next.querySelector<HTMLElement>('button'),
      );
      buttons.find((button) => button !== null)?.focus();
    });
  }

  return (
    <ul
      ref={list}
      aria-label={label}
      className={styles.rows}
      style={{ height: virtual.getTotalSize() }}
      onFocus={({ target }) => {
        const row = target.closest<HTMLElement>('[data-index]');
        setFocused(row ? Number(row.dataset.index) : null);
      }}
      onBlur={() => setFocused(null)}
      onKeyDown={step}
    >
      {virtual.getVirtualItems().map(({ key, index, start, size }) => (
        <li
          key={key}
          data-index={index}
          aria-setsize={rows.length}
          aria-posinset={index + 1}
          style={{ height: size, transform: `translateY(${start - top}px)` }}
        >
          {render(rows[index] as Row)}
        </li>
      ))}
    </ul>
  );
}

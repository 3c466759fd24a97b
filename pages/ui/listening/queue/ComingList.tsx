/*
 * Draws the waiting entries as a virtualized list that can be put in another order. Rows share one
 * fixed height, so places on the screen and indices are turned into each other by arithmetic
 * alone. A drag lives here as a pair of indices; the order itself belongs to the parent, which
 * hears of a change through `onMove` on release or on an arrow key. What scrolls is an ancestor
 * marked `data-scroller`, so the virtualizer has to be told how far down in it the list begins.
 */
import { useVirtualizer } from '@tanstack/react-virtual';
import { type PointerEvent, useLayoutEffect, useRef, useState } from 'react';
import { localizeWith } from '../../../../src/i18n';
import { ROW_HEIGHTS } from '../../items';
import { Icon } from '../../kit';
import styles from './QueuePanel.module.css';
import { QueueRow } from './QueueRow';
import type { PlayQueueEntry } from './queueRecord';
import type { QueueItems } from './useQueueItem';

const ROW = ROW_HEIGHTS.queue;
const OVERSCAN = 8;
/** So near to its edge, the list scrolls along with what is dragged. */
const EDGE = 40;

interface Drag {
  /**
   * Index at the start of the drag. It stays true because the entries aren't reordered until
   * release.
   */
  readonly from: number;
  /** The row that it would stand before. */
  readonly to: number;
}

interface ComingListProps extends QueueItems {
  readonly entries: readonly PlayQueueEntry[];
  readonly savedLines: ReadonlyMap<string, readonly unknown[]>;
  readonly onPlay: (entry: PlayQueueEntry) => void;
  readonly onRemove: (key: string) => void;
  /**
   * `to` is the index once the entry was taken out: in a, b, c, putting a behind b is `onMove(0,
   * 1)`.
   */
  readonly onMove: (from: number, to: number) => void;
}

const scrollerOf = (list: Element | null) => list?.closest<HTMLElement>('[data-scroller]') ?? null;

/** The entries to come. Their handles put them in another order, by pointer or by arrow keys. */
export function ComingList({ entries, onMove, ...rowProps }: ComingListProps) {
  const list = useRef<HTMLUListElement>(null);
  const [top, setTop] = useState(0);
  const [drag, setDrag] = useState<Drag | null>(null);
  // Has no dependency list, since what stands above may change its height at any render. Setting
  // an equal number ends there, so this doesn't loop.
  useLayoutEffect(() => setTop(list.current?.offsetTop ?? 0));
  const rows = useVirtualizer<HTMLElement, HTMLLIElement>({
    count: entries.length,
    getScrollElement: () => scrollerOf(list.current),
    estimateSize: () => ROW,
    overscan: OVERSCAN,
    scrollMargin: top,
  });

  function targetAt(y: number): number {
    const start = list.current?.getBoundingClientRect().top ?? 0;
    // The half picks the nearest gap: 2.3 rows down gives 2, 2.6 rows down gives 3. The largest
    // result, `entries.length`, is the gap after the last row.
    return Math.min(entries.length, Math.max(0, Math.floor((y - start) / ROW + 0.5)));
  }

  /** Follows the pointer over the whole window: the row itself may scroll out of sight. */
  function startDrag(event: PointerEvent, from: number) {
    if (event.button !== 0) return;
    event.preventDefault();
    setDrag({ from, to: from });
    // One signal takes all three listeners off the window, whichever way the drag ends.
    const end = new AbortController();
    const listen = <Name extends 'pointermove' | 'pointerup' | 'pointercancel'>(
      name: Name,
      hear: (event: WindowEventMap[Name]) => void,
    ) => window.addEventListener(name, hear, { signal: end.signal });
    function stop() {
      end.abort();
      setDrag(null);
    }
    listen('pointermove', ({ clientY }) => {
      const scroller = scrollerOf(list.current);
      const { top: upper = 0, bottom: lower = 0 } = scroller?.getBoundingClientRect() ?? {};
      // Scrolls before the target is reckoned, because scrolling moves the list under a pointer
      // that may hardly have moved.
      if (clientY < upper + EDGE) scroller?.scrollBy(0, -ROW / 4);
      if (clientY > lower - EDGE) scroller?.scrollBy(0, ROW / 4);
      setDrag({ from, to: targetAt(clientY) });
    });
    listen('pointerup', ({ clientY }) => {
      const to = targetAt(clientY);
      stop();
      // Taking out the row shifts those below it up by one. Row 1 dropped before row 3 becomes
      // `onMove(1, 2)`; row 3 dropped before row 1 stays `onMove(3, 1)`.
      onMove(from, to > from ? to - 1 : to);
    });
    listen('pointercancel', stop);
  }

  function step(event: React.KeyboardEvent, from: number) {
    const change = { ArrowUp: -1, ArrowDown: 1 }[event.key];
    const to = from + (change ?? 0);
    // Other keys, and steps past either end, keep what the browser does with them.
    if (!change || !entries[to]) return;
    event.preventDefault();
    onMove(from, to);
    // Brings the new index into the drawn range, so that its handle exists when the next frame
    // looks for it.
    rows.scrollToIndex(to);
    // The row is another element now, or has lost the focus on its way.
    requestAnimationFrame(() =>
      list.current?.querySelector<HTMLElement>(`[data-handle="${to}"]`)?.focus(),
    );
  }

  // Rows outside this range aren't in the document. The full height and the top padding stand in
  // for them: if the first one shown has index 12, the padding is 12 rows.
  const shown = rows.getVirtualItems();
  // The gaps on both sides of the dragged row leave it where it is: for row 2, a target of 2 or 3
  // draws no line.
  const isMoving = drag && drag.to !== drag.from && drag.to !== drag.from + 1;
  return (
    <ul
      ref={list}
      className={styles.coming}
      data-dragging={drag !== null || undefined}
      style={{ height: entries.length * ROW, paddingBlockStart: (shown[0]?.index ?? 0) * ROW }}
    >
      {shown.map(({ index }) => {
        const entry = entries[index];
        return (
          entry && (
            <QueueRow
              key={entry.key}
              {...rowProps}
              entry={entry}
              isDragged={drag?.from === index}
              mark={
                <button
                  type="button"
                  aria-label={localizeWith('调整顺序 {s}', { s: entry.title })}
                  title="拖动排序"
                  data-handle={index}
                  className={styles.handle}
                  onPointerDown={(event) => startDrag(event, index)}
                  onKeyDown={(event) => step(event, index)}
                >
                  <Icon name="reorderDots" size={16} />
                </button>
              }
            />
          )
        );
      })}
      {isMoving && <li aria-hidden className={styles.drop} style={{ top: drag.to * ROW }} />}
    </ul>
  );
}

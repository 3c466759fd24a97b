import type { Virtualizer } from '@tanstack/react-virtual';
import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { prefersReducedMotion } from '../../kit';

/** After a touch the list is the learner's for so long. */
const HELD_MS = 3000;

/** Lines of which only those in sight are drawn. */
export type LineRows = Virtualizer<HTMLDivElement, HTMLLIElement>;

/** Sizes that changed with the last drawing count at once, so that the way to a row is right. */
function measure(rows: LineRows) {
  for (const row of rows.scrollElement?.querySelectorAll<HTMLElement>('[data-index]') ?? []) {
    rows.resizeItem(Number(row.dataset.index), row.offsetHeight);
  }
}

/** Where in the list the current line is kept. */
export type LinePlace = 'center' | 'start';

/** A longer way than the list is high is a jump. */
function isNear(rows: LineRows, index: number, place: LinePlace): boolean {
  const [wanted] = rows.getOffsetForIndex(index, place) ?? [0];
  return Math.abs(wanted - (rows.scrollOffset ?? 0)) < (rows.scrollRect?.height ?? 0);
}

/** The first line in sight, where the learner has scrolled the current one out of it. */
export function scrolledLine({ range }: LineRows, active: number): number | null {
  if (!range || active < 0) return null;
  return active < range.startIndex || active > range.endIndex ? range.startIndex : null;
}

interface Follow {
  /** The lines; others are another list. */
  readonly cues: readonly unknown[];
  /** Another look gives the same lines other heights. */
  readonly look?: unknown;
  /** The current one; -1 for none. */
  readonly active: number;
  /** Nothing may move now. */
  readonly isHeld?: boolean;
  /** In the middle, unless something else is given. */
  readonly place?: LinePlace;
}

/**
 * Keeps the current line in its place in the list, unless the learner is busy there. Returns what
 * to call at every touch.
 */
export function useFollow(rows: LineRows, follow: Follow): () => void {
  const { cues, look, active, isHeld = false, place = 'center' } = follow;
  const touchedAt = useRef(Number.NEGATIVE_INFINITY);
  const followed = useRef<Pick<Follow, 'cues' | 'look'>>(null);

  const goThere = useEffectEvent(() => {
    if (!rows.scrollElement) return;
    const isSameText = followed.current?.cues === cues;
    const isSameList = isSameText && followed.current?.look === look;
    followed.current = { cues, look };
    const readLine = isSameText && !isSameList ? scrolledLine(rows, active) : null;
    measure(rows);
    if (readLine !== null) {
      rows.scrollToIndex(readLine, { align: 'start' });
      return;
    }
    const isTouched = performance.now() - touchedAt.current < HELD_MS;
    if (isSameList && (isTouched || isHeld)) return;
    if (active >= 0) {
      const isCalm = isSameList && isNear(rows, active, place) && !prefersReducedMotion();
      rows.scrollToIndex(active, { align: place, behavior: isCalm ? 'smooth' : 'auto' });
    } else if (!isSameList) rows.scrollToOffset(0);
  });
  // What scrolls may be there only after the first drawing.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them is another place
  useLayoutEffect(() => goThere(), [cues, look, active, rows.scrollElement]);

  return () => {
    touchedAt.current = performance.now();
  };
}

import type { Virtualizer } from '@tanstack/react-virtual';
import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { prefersReducedMotion } from '../../kit';

/** After a touch the list is the learner's for so long. */
const HELD_MS = 3000;

type Rows = Virtualizer<HTMLDivElement, HTMLLIElement>;

/** Sizes that changed with the last drawing count at once, so that the way to a row is right. */
function measure(rows: Rows) {
  for (const row of rows.scrollElement?.querySelectorAll<HTMLElement>('[data-index]') ?? []) {
    rows.resizeItem(Number(row.dataset.index), row.offsetHeight);
  }
}

/** A longer way than the list is high is a jump. */
function isNear(rows: Rows, index: number): boolean {
  const [wanted] = rows.getOffsetForIndex(index, 'center') ?? [0];
  return Math.abs(wanted - (rows.scrollOffset ?? 0)) < (rows.scrollRect?.height ?? 0);
}

interface Follow {
  /** The lines; others are another list. */
  readonly cues: readonly unknown[];
  /** The current one; -1 for none. */
  readonly active: number;
  /** Nothing may move now. */
  readonly isHeld: boolean;
}

/**
 * Keeps the current line in the middle of the list, unless the learner is busy there. Returns what
 * to call at every touch.
 */
export function useFollow(rows: Rows, { cues, active, isHeld }: Follow): () => void {
  const touchedAt = useRef(Number.NEGATIVE_INFINITY);
  const followed = useRef<readonly unknown[]>(null);

  const follow = useEffectEvent(() => {
    const isSameList = followed.current === cues;
    followed.current = cues;
    measure(rows);
    const isTouched = performance.now() - touchedAt.current < HELD_MS;
    if (isSameList && (isTouched || isHeld)) return;
    if (active >= 0) {
      const isCalm = isSameList && isNear(rows, active) && !prefersReducedMotion();
      rows.scrollToIndex(active, { align: 'center', behavior: isCalm ? 'smooth' : 'auto' });
    } else if (!isSameList) rows.scrollToOffset(0);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them is another place
  useLayoutEffect(() => follow(), [cues, active]);

  return () => {
    touchedAt.current = performance.now();
  };
}

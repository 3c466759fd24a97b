import { useLayoutEffect, useRef } from 'react';
import type { LineRows } from '../../study';

/** So far the current line may stand from the middle, in pixels: its translation comes late, too. */
const MOST_PUSH = 60;

/** Pictures come late, and push the current line out of the middle; unless the learner has scrolled. */
export function useStayAtLine(rows: LineRows, active: number): void {
  const last = useRef({ active, top: 0, middle: 0, isNear: false });
  // After every drawing, as heights change with it.
  useLayoutEffect(() => {
    const before = last.current;
    const top = rows.scrollElement?.scrollTop ?? 0;
    const [middle = top] = rows.getOffsetForIndex(active, 'center') ?? [];
    const isNear = Math.abs(middle - top) <= MOST_PUSH;
    last.current = { active, top, middle, isNear };
    if (isNear || !before.isNear || before.active !== active) return;
    // At the top stand the title and the cover.
    const isPushed = top > 0 && top === before.top && middle !== before.middle;
    if (isPushed) rows.scrollToIndex(active, { align: 'center' });
  });
}

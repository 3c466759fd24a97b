import { useLayoutEffect, useRef } from 'react';
import { type LinePlace, type LineRows, useFollow } from '../../study';

/** Where on the page the sentence stands that is read or read aloud. */
const LINE_PLACE: LinePlace = 'center';

/** So far the current line may stand from there, in pixels: its translation comes late, too. */
const MOST_PUSH = 60;

/** Keeps the current line in its place on the page, unless the learner has scrolled. */
export function useStayAtLine(
  rows: LineRows,
  lines: Pick<Parameters<typeof useFollow>[1], 'cues' | 'look' | 'active'>,
): void {
  useFollow(rows, { ...lines, place: LINE_PLACE });
  const { active } = lines;
  const last = useRef({ active, top: 0, wanted: 0, isNear: false });
  // Pictures come late, and push it away. After every drawing, as heights change with it.
  useLayoutEffect(() => {
    const before = last.current;
    const top = rows.scrollElement?.scrollTop ?? 0;
    const [wanted = top] = rows.getOffsetForIndex(active, LINE_PLACE) ?? [];
    const isNear = Math.abs(wanted - top) <= MOST_PUSH;
    last.current = { active, top, wanted, isNear };
    if (isNear || !before.isNear || before.active !== active) return;
    // At the top stand the title and the cover.
    const isPushed = top > 0 && top === before.top && wanted !== before.wanted;
    if (isPushed) rows.scrollToIndex(active, { align: LINE_PLACE });
  });
}

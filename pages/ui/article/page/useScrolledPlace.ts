import { useEffect, useEffectEvent } from 'react';
import { type LineRows, scrolledLine } from '../../study';
import type { ScrolledPlace } from '../aloud/articleReader';

/** By then the list has come to the line that it follows. */
const GLIDE_MS = 500;
/** So far it may stand from there without having been scrolled, in pixels. */
const MOST_DRIFT = 14;

function findScrolledPlace(rows: LineRows, active: number): ScrolledPlace | null {
  const { range, scrollOffset, options } = rows;
  if (!range || active < 0) return null;
  const isEnd = range.endIndex === options.count - 1;
  const line = scrolledLine(rows, active);
  if (line !== null) return { line, isEnd };
  // Who has scrolled to the end has read it, also where the current line is still in sight.
  const [followed = 0] = rows.getOffsetForIndex(active, 'center') ?? [];
  return isEnd && (scrollOffset ?? 0) > followed + MOST_DRIFT ? { line: active, isEnd } : null;
}

/** Tells where the learner has scrolled to, as soon as the list rests; null at the current line. */
export function useScrolledPlace(
  rows: LineRows,
  active: number,
  tell: (place: ScrolledPlace | null) => void,
): void {
  const place = findScrolledPlace(rows, active);
  const onRest = useEffectEvent(() => tell(place));
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them is another place
  useEffect(() => {
    const timer = setTimeout(onRest, GLIDE_MS);
    return () => clearTimeout(timer);
  }, [place?.line, place?.isEnd]);
}

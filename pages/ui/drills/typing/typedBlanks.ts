/*
 * Notes in `gaps` the index of each unit that has whitespace between it and the unit before.
 */
import type { DirectTarget } from './typingTarget';

/** Adds where the line has blanks. */
export function withGaps(target: DirectTarget): DirectTarget {
  const gaps = new Set<number>();
  let last = -1;
  let isAfterBlank = false;
  for (const { ch, typable, unit } of target.groups.flatMap(({ chars }) => chars)) {
    if (!typable) isAfterBlank ||= /\s/.test(ch);
    else if (unit !== last) {
      // In ' ab cd.' the first blank has no unit before it, so only 2, for c, is added.
      if (isAfterBlank && last >= 0) gaps.add(unit);
      last = unit;
      isAfterBlank = false;
    }
  }
  return { ...target, gaps };
}

// Under which headings lists show what came out when: "today", "this week", a month.
import { daysSince, midnightOf } from '../../../src/core/days';
import type { SourceKind } from '../../../src/reader/records';

/** In the list of a podcast. */
export function podcastHeading(publishedAt: number | null, now: number): string {
  if (publishedAt === null) return '更早';
  // There is no upper limit, so a time later than now also counts as today.
  if (publishedAt >= midnightOf(now)) return '今天';
  if (publishedAt >= midnightOf(now, 1)) return '昨天';
  // Days since Monday, as getDay starts with Sunday at 0: Monday gives 0, Wednesday 2, Sunday 6.
  // Yesterday is checked first, so on a Monday the Sunday before still gets its own heading.
  const daysSinceMonday = (new Date(now).getDay() + 6) % 7;
  if (publishedAt >= midnightOf(now, daysSinceMonday)) return '本周';
  const published = new Date(publishedAt);
  const month = `${published.getMonth() + 1}月`;
  const year = published.getFullYear();
  // The year keeps the same month of two years apart: seen in March 2026, December 2025 becomes
  // "2025年12月".
  return year === new Date(now).getFullYear() ? month : `${year}年${month}`;
}

/** In the list of home. */
export function homeHeading(publishedAt: number | null, now: number): string {
  if (publishedAt === null) return '更早';
  const days = daysSince(publishedAt, now);
  if (days <= 0) return '今天';
  return days === 1 ? '昨天' : '更早';
}

/**
 * The index is the place of the item in the original list, not of the row. A heading shares it
 * with the item right below.
 */
export type DatedRow<Item> =
  | { readonly heading: string; readonly index: number }
  | { readonly item: Item; readonly index: number };

interface Dated {
  readonly publishedAt: number | null;
}

/**
 * Puts a heading before an item only where it differs from the one before, so the items must come
 * sorted by date or headings will repeat. The first item always gets one, since last starts
 * undefined.
 */
function underHeadings<Item extends Dated>(
  items: readonly Item[],
  headingOf: typeof homeHeading,
  now: number,
): readonly DatedRow<Item>[] {
  let last: string | undefined;
  return items.flatMap((item, index): readonly DatedRow<Item>[] => {
    const heading = headingOf(item.publishedAt, now);
    if (heading === last) return [{ item, index }];
    last = heading;
    return [
      { heading, index },
      { item, index },
    ];
  });
}

export const homeRows = <Item extends Dated>(items: readonly Item[], now: number) =>
  underHeadings(items, homeHeading, now);

/** The videos of a channel and the articles of a site are one list. */
export const showRows = <Item extends Dated>(
  kind: SourceKind,
  items: readonly Item[],
  now: number,
): readonly DatedRow<Item>[] =>
  kind === 'podcast'
    ? underHeadings(items, podcastHeading, now)
    : items.map((item, index) => ({ item, index }));

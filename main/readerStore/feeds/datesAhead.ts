export interface ItemDates {
  /** What lists go by. */
  readonly listedAt: number | null;
  /** What the feed says, where that lay ahead at the first look. */
  readonly feedDate: number | null;
}

/**
 * Events and pinned posts are dated ahead, and would stand first for good: they go by the time of the
 * first look.
 */
export function datesOf(date: number | null, known: ItemDates | undefined, now: number): ItemDates {
  if (date === null) return { listedAt: null, feedDate: known?.feedDate ?? null };
  if (date <= now && date !== known?.feedDate) return { listedAt: date, feedDate: null };
  return { listedAt: known?.listedAt ?? now, feedDate: date };
}

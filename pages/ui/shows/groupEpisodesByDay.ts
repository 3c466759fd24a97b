import type { BrowseItem, SourceKind } from '../../../src/reader/records';
import { dateGroupLabel } from '../items';

export type ShowRow =
  | { readonly group: string; readonly index: number }
  | { readonly item: BrowseItem; readonly index: number };

/** Episodes stand under the day or the month in which they appeared; all else is one list. */
export function groupEpisodesByDay(
  kind: SourceKind,
  items: readonly BrowseItem[],
  now = Date.now(),
): readonly ShowRow[] {
  let last: string | undefined;
  return items.flatMap((item, index): ShowRow[] => {
    const row = { item, index };
    if (kind !== 'podcast') return [row];
    const group = dateGroupLabel(item.publishedAt, now);
    if (group === last) return [row];
    last = group;
    return [{ group, index }, row];
  });
}

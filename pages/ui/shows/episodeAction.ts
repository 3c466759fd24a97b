/*
 * Chooses between listening, watching and opening a page for an item, and returns the choice as a
 * function to call later, so that callers can also tell from a null that there is nothing to
 * press.
 */
import type { BrowseItem, SourceKind } from '../../../src/reader/records';

interface ItemActions {
  readonly listen: (item: BrowseItem) => void;
  readonly watch: ((address: string) => void) | null;
  readonly open?: (address: string) => void;
}

/** What a press on an item does; null where it does nothing. */
export function episodeAction(
  kind: SourceKind,
  item: BrowseItem | undefined,
  { listen, watch, open }: ItemActions,
): (() => void) | null {
  if (!item) return null;
  const { audioUrl, link } = item;
  // Sound goes first whatever the kind: a site's article with audio is played, not opened.
  if (audioUrl) return () => listen(item);
  // A link alone isn't enough: without a matching handler the item falls through to null.
  if (link && kind === 'youtube' && watch) return () => watch(link);
  if (link && kind === 'site' && open) return () => open(link);
  return null;
}

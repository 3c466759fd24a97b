import type { ReaderSource } from '../../../src/reader/records';
import { folderOf, layoutSources, type SidebarLayout } from '../stores/folders';
import type { TreeItem } from './TreeMenu';

interface TreePlace {
  readonly folder: string | null;
  /** Null for the end of the list. */
  readonly before: string | null;
}

/** The place one row up or down in the same list. None beyond its ends, nor in an automatic order. */
export function placeOneStep(
  sources: readonly ReaderSource[],
  layout: SidebarLayout,
  { type, id }: TreeItem,
  isUp: boolean,
): TreePlace | null {
  if (type === 'source' && layout.sort !== 'manual') return null;
  const folder = type === 'source' ? folderOf(layout, id) : null;
  const list =
    type === 'folder'
      ? layout.folders.map((each) => each.id)
      : layoutSources(sources, layout)
          .flatMap((entry) => (entry.type === 'folder' ? entry.sources : [entry.source]))
          .map(({ key }) => key)
          .filter((key) => folderOf(layout, key) === folder);
  const at = list.indexOf(id);
  const next = at + (isUp ? -1 : 1);
  if (at < 0 || next < 0 || next >= list.length) return null;
  return { folder, before: (isUp ? list[next] : list[next + 1]) ?? null };
}

import type { ReaderSource } from '../../../src/reader/records';
import { folderOf, layoutSources, type SidebarLayout } from '../stores/folders';
import type { TreeItem } from './TreeMenu';

export interface TreePlace {
  readonly folder: string | null;
  /** Null for the end. */
  readonly before: string | null;
}

/** The place one above or below in the same list; null at its end, and where the order is not the learner's. */
export function neighbours(
  sources: readonly ReaderSource[],
  layout: SidebarLayout,
  { type, id }: TreeItem,
  isUp: boolean,
): TreePlace | null {
  if (type === 'source' && layout.sort !== 'manual') return null;
  const folder = type === 'source' ? folderOf(layout, id) : null;
  const arranged = layoutSources(sources, { ...layout });
  const list =
    type === 'folder'
      ? layout.folders.map((each) => each.id)
      : arranged.flatMap((entry) => {
          if (entry.type === 'source') return folder === null ? [entry.source.key] : [];
          return entry.folder.id === folder ? entry.sources.map(({ key }) => key) : [];
        });
  const at = list.indexOf(id);
  const next = at + (isUp ? -1 : 1);
  if (at < 0 || next < 0 || next >= list.length) return null;
  return { folder, before: (isUp ? list[next] : list[next + 1]) ?? null };
}

// In which order folders and subscriptions stand in the sidebar.

import type { ReaderItem, ReaderSource } from '../../../../src/reader/records';
import { countUnread } from '../reader';
import { folderOf, type SidebarFolder, type SidebarLayout } from './sidebarRecord';

/**
 * The keys are what `sort` of a layout is compared with in `sortSources`. `recent` has no case
 * there, because the sources already come in that order.
 */
export const SIDEBAR_SORTS = {
  manual: '手动（拖动排序）',
  recent: '最近更新',
  unread: '未读多的在上',
  name: '名称',
} as const;

export type SidebarSort = keyof typeof SIDEBAR_SORTS;

export type ArrangedSource = Pick<ReaderSource, 'key' | 'title' | 'unread'>;

export function sortSources<Source extends ArrangedSource>(
  sources: readonly Source[],
  {
    sort,
    place,
  }: {
    readonly sort: string;
    readonly place: Readonly<Record<string, { readonly at: number }>>;
  },
): readonly Source[] {
  // A source without a place counts as last. Sorting is stable, so several of them, or two with
  // the same `at`, stay in the order they came in: places 1, none, 0 give 0, 1, none.
  const at = ({ key }: Source) => place[key]?.at ?? Number.MAX_SAFE_INTEGER;
  switch (sort) {
    case 'name':
      return sources.toSorted((a, b) => a.title.localeCompare(b.title, 'ja'));
    case 'unread':
      return sources.toSorted((a, b) => b.unread - a.unread);
    case 'manual':
      return sources.toSorted((a, b) => at(a) - at(b));
    // Also reached by an order that only another device knows. The given array itself is returned
    // here, not a copy.
    default:
      return sources;
  }
}

export type SidebarEntry<Source = ReaderSource> =
  | {
      readonly type: 'folder';
      readonly folder: SidebarFolder;
      readonly sources: readonly Source[];
      readonly unread: number;
    }
  | { readonly type: 'source'; readonly source: Source };

/** The folders, then what stands in none. The sources come with the newest item first. */
export function layoutSources<Source extends ArrangedSource>(
  sources: readonly Source[],
  layout: SidebarLayout,
): readonly SidebarEntry<Source>[] {
  const sorted = sortSources(sources, layout);
  // Filtering keeps the sorted order within each folder. Sources whose folder is gone get null
  // from `folderOf`, so they turn up after the folders instead of vanishing.
  const inside = (folder: string | null) =>
    sorted.filter(({ key }) => folderOf(layout, key) === folder);
  return [
    ...layout.folders.map((folder) => {
      const own = inside(folder.id);
      return { type: 'folder' as const, folder, sources: own, unread: countUnread(own) };
    }),
    ...inside(null).map((source) => ({ type: 'source' as const, source })),
  ];
}

export interface SourceSummary extends Pick<ReaderSource, 'key' | 'kind' | 'title' | 'imageUrl'> {
  readonly unread: number;
  readonly latest: ReaderItem | null;
  /** When the latest item was published. */
  readonly updatedAt: number | null;
}

/** The sources in the order of the sidebar, each with its newest item. */
export function sourceSummaries(
  sources: readonly ReaderSource[],
  layout: SidebarLayout,
  items: readonly ReaderItem[],
): readonly SourceSummary[] {
  const newest = new Map<string, ReaderItem>();
  const timeOf = (item: ReaderItem | undefined) => item?.publishedAt ?? Number.NEGATIVE_INFINITY;
  for (const item of items) {
    const known = newest.get(item.sourceKey);
    // The first item of a source is taken even without a date; later ones must be strictly newer.
    // On equal times the earlier one in `items` stays, and an undated item gives way to any dated
    // one.
    if (!known || timeOf(item) > timeOf(known)) newest.set(item.sourceKey, item);
  }
  // Folders are flattened whether they are open or not, so sources in closed ones are listed too.
  return layoutSources(sources, layout)
    .flatMap((entry) => (entry.type === 'folder' ? entry.sources : [entry.source]))
    .map(({ key, kind, title, imageUrl, unread }) => {
      const latest = newest.get(key) ?? null;
      return {
        key,
        kind,
        title,
        imageUrl,
        unread,
        latest,
        updatedAt: latest?.publishedAt ?? null,
      };
    });
}

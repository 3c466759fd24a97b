// How the learner arranged the subscriptions. The record is synced with the account.

import { isRecord } from '../../../../src/outsideData/checks';
import type { ReaderItem, ReaderSource } from '../../../../src/reader/records';
import { countUnread } from '../reader';
import { type ArrangedSource, FIRST_SORT, sortSources } from './subscriptionOrder';

export interface SidebarFolder {
  readonly id: string;
  readonly name: string;
  readonly open: boolean;
}

export interface SidebarPlace {
  /** Null outside of all folders. */
  readonly folder: string | null;
  /** Position in that list, as of the last move into it. */
  readonly at: number;
}

export interface SidebarLayout {
  readonly folders: readonly SidebarFolder[];
  /** By the key of the source. Who subscribes again finds it where it was. */
  readonly place: Readonly<Record<string, SidebarPlace>>;
  /** Another device may know further orders. */
  readonly sort: string;
}

export const DEFAULT_SIDEBAR_LAYOUT: SidebarLayout = { folders: [], place: {}, sort: FIRST_SORT };

const isFolder = (value: unknown): value is SidebarFolder =>
  isRecord(value) && typeof value.id === 'string' && typeof value.name === 'string';

const readPlaces = (places: Readonly<Record<string, unknown>>) =>
  Object.fromEntries(
    Object.entries(places).filter(([, place]) => isRecord(place)),
  ) as unknown as SidebarLayout['place'];

export function readSidebarLayout(value: unknown): SidebarLayout | null {
  if (!isRecord(value) || !Array.isArray(value.folders) || !isRecord(value.place)) return null;
  if (typeof value.sort !== 'string') return null;
  return {
    folders: value.folders.filter(isFolder),
    place: readPlaces(value.place),
    sort: value.sort,
  };
}

export type SidebarEntry<Source = ReaderSource> =
  | {
      readonly type: 'folder';
      readonly folder: SidebarFolder;
      readonly sources: readonly Source[];
      readonly unread: number;
    }
  | { readonly type: 'source'; readonly source: Source };

/** Where a source stands now: a folder that is gone leaves its sources outside. */
export function folderOf({ folders, place }: SidebarLayout, key: string): string | null {
  const folder = place[key]?.folder ?? null;
  return folders.some(({ id }) => id === folder) ? folder : null;
}

/** The folders, then what stands in none. The sources come with the newest item first. */
export function layoutSources<Source extends ArrangedSource>(
  sources: readonly Source[],
  layout: SidebarLayout,
): readonly SidebarEntry<Source>[] {
  const sorted = sortSources(sources, layout);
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

/** Puts a source into a folder or outside, before another one or at the end. */
export function moveSource(
  layout: SidebarLayout,
  sources: readonly ArrangedSource[],
  key: string,
  folder: string | null,
  before: string | null,
): SidebarLayout {
  const order = sortSources(sources, { ...layout, sort: 'manual' })
    .map((source) => source.key)
    .filter((each) => each !== key && folderOf(layout, each) === folder);
  const index = before === null ? -1 : order.indexOf(before);
  const moved = order.toSpliced(index < 0 ? order.length : index, 0, key);
  const place = Object.fromEntries(moved.map((each, at) => [each, { folder, at }]));
  return { ...layout, place: { ...layout.place, ...place } };
}

/** Subscriptions that go by other keys now stand where they were. */
export function followKeys(
  layout: SidebarLayout,
  newKeys: ReadonlyMap<string, string>,
): SidebarLayout {
  const places = [...newKeys].flatMap(([from, to]) => {
    const place = layout.place[from];
    return place && !layout.place[to] ? [[to, place] as const] : [];
  });
  return { ...layout, place: { ...layout.place, ...Object.fromEntries(places) } };
}

export function moveFolder(
  layout: SidebarLayout,
  id: string,
  before: string | null,
): SidebarLayout {
  const moved = layout.folders.find((folder) => folder.id === id);
  if (!moved || before === id) return layout;
  const others = layout.folders.filter((folder) => folder !== moved);
  const index = others.findIndex((folder) => folder.id === before);
  return { ...layout, folders: others.toSpliced(index < 0 ? others.length : index, 0, moved) };
}

export const newFolderId = (now = Date.now()): string => `f${now.toString(36)}`;

export const addFolder = (layout: SidebarLayout, name: string, id: string): SidebarLayout => ({
  ...layout,
  folders: [...layout.folders, { id, name, open: true }],
});

const changeFolder = (
  layout: SidebarLayout,
  id: string,
  change: (folder: SidebarFolder) => Partial<SidebarFolder>,
) => ({
  ...layout,
  folders: layout.folders.map((folder) =>
    folder.id === id ? { ...folder, ...change(folder) } : folder,
  ),
});

export const renameFolder = (layout: SidebarLayout, id: string, name: string): SidebarLayout =>
  name.trim() ? changeFolder(layout, id, () => ({ name: name.trim() })) : layout;

export const toggleFolder = (layout: SidebarLayout, id: string): SidebarLayout =>
  changeFolder(layout, id, ({ open }) => ({ open: !open }));

/** Its sources go on outside of folders. */
export const removeFolder = (layout: SidebarLayout, id: string): SidebarLayout => ({
  ...layout,
  folders: layout.folders.filter((folder) => folder.id !== id),
  place: Object.fromEntries(
    Object.entries(layout.place).map(([key, place]) => [
      key,
      place.folder === id ? { ...place, folder: null } : place,
    ]),
  ),
});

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
    if (!known || timeOf(item) > timeOf(known)) newest.set(item.sourceKey, item);
  }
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

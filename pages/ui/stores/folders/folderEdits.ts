// What the learner does with the folders and subscriptions of the sidebar.

import { folderOf, type SidebarFolder, type SidebarLayout } from './sidebarRecord';
import { type ArrangedSource, sortSources } from './subscriptionOrder';

/** Puts a source into a folder or outside, before another one or at the end. */
export function moveSource(
  layout: SidebarLayout,
  sources: readonly ArrangedSource[],
  key: string,
  folder: string | null,
  before: string | null,
): SidebarLayout {
  // Positions are counted in the manual order, whatever sort is chosen. The moved source is left
  // out, so that it is not in the list twice when it moves within its own folder.
  const order = sortSources(sources, { ...layout, sort: 'manual' })
    .map((source) => source.key)
    .filter((each) => each !== key && folderOf(layout, each) === folder);
  // Null and a key that is not in this list both come to -1, which means the end.
  const index = before === null ? -1 : order.indexOf(before);
  const moved = order.toSpliced(index < 0 ? order.length : index, 0, key);
  // The whole list is numbered anew, not only the moved source: b put before c in a, c gives a 0,
  // b 1, c 2. Places in other lists stay as they were.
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
    // A place that the new key already has is kept. The old key's place is not removed either.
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
  // Without this check a folder put before itself would not be found among the others and would
  // land at the end.
  if (!moved || before === id) return layout;
  const others = layout.folders.filter((folder) => folder !== moved);
  // The index is taken after the moved folder was removed, so it fits the shortened list that it
  // is inserted into.
  const index = others.findIndex((folder) => folder.id === before);
  return { ...layout, folders: others.toSpliced(index < 0 ? others.length : index, 0, moved) };
}

/**
 * The time in base 36 after an "f": 36 gives "f10".
 */
export const newFolderId = (now = Date.now()): string => `f${now.toString(36)}`;

export const addFolder = (layout: SidebarLayout, name: string, id: string): SidebarLayout => ({
  ...layout,
  folders: [...layout.folders, { id, name, open: true }],
});

/**
 * An id that is not there changes no folder, but the layout is still a new object.
 */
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

/**
 * A blank name returns the same layout, so the folder keeps its old name.
 */
export const renameFolder = (layout: SidebarLayout, id: string, name: string): SidebarLayout =>
  name.trim() ? changeFolder(layout, id, () => ({ name: name.trim() })) : layout;

/**
 * Flips what the given layout holds, so the result depends on the layout that the edit is applied
 * to.
 */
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

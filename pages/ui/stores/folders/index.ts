// The folders that the learner made for the subscriptions.
export {
  addFolder,
  folderOf,
  layoutSources,
  moveFolder,
  moveSource,
  newFolderId,
  openFolder,
  removeFolder,
  renameFolder,
  SIDEBAR_SORTS,
  type SidebarEntry,
  type SidebarFolder,
  type SidebarLayout,
  type SidebarSort,
  type SourceSummary,
  sourceSummaries,
} from './sidebarLayout';
export {
  createSidebarLayoutStore,
  type EditLayout,
  type SidebarLayoutStore,
} from './sidebarLayoutStore';

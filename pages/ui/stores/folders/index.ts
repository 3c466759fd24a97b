// The folders that the learner made for the subscriptions.
export {
  addFolder,
  folderOf,
  followKeys,
  layoutSources,
  moveFolder,
  moveSource,
  newFolderId,
  removeFolder,
  renameFolder,
  SIDEBAR_SORTS,
  type SidebarFolder,
  type SidebarLayout,
  type SidebarSort,
  type SourceSummary,
  sourceSummaries,
  toggleFolder,
} from './sidebarLayout';
export { createSidebarLayoutStore, type SidebarLayoutStore } from './sidebarLayoutStore';

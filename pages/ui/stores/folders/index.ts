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
  type SidebarFolder,
  type SidebarLayout,
  type SourceSummary,
  sourceSummaries,
  toggleFolder,
} from './sidebarLayout';
export { createSidebarLayoutStore, type SidebarLayoutStore } from './sidebarLayoutStore';
export { SIDEBAR_SORTS, type SidebarSort } from './subscriptionOrder';

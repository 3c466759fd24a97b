// The folders that the learner made for the subscriptions.
export {
  addFolder,
  followKeys,
  moveFolder,
  moveSource,
  newFolderId,
  removeFolder,
  renameFolder,
  toggleFolder,
} from './folderEdits';
export { createSidebarLayoutStore, type SidebarLayoutStore } from './sidebarLayoutStore';
export { folderOf, type SidebarFolder, type SidebarLayout } from './sidebarRecord';
export {
  layoutSources,
  SIDEBAR_SORTS,
  type SidebarSort,
  type SourceSummary,
  sourceSummaries,
} from './subscriptionOrder';
